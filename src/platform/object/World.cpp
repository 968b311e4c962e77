/*
 * Runs the game frame by frame and owns its scenes, subsystems and queues. Step fixes the order:
 * pending loads, clocks, input, starting new components, physics steps, frame hooks, late hooks,
 * destruction and drawing. New objects are first inserted into the tree and then activated, so
 * their hooks find them in place. Loads are only queued when requested and are carried out at the
 * start of the next Step. A closed scene moves to closedScenes and keeps its memory until then, so
 * pointers to its objects don't dangle in the middle of a frame.
 */
#include "platform/object/World.h"

#include <algorithm>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/content/SceneFile.h"
#include "platform/object/Activation.h"
#include "platform/object/Copying.h"
#include "platform/object/Destruction.h"

namespace qv {

namespace {

World* current = nullptr;

constexpr float READY_TO_ACTIVATE = 0.9f;

// Returns the first active object for which `accepts` is true, or null. Searches parents first, depth first.
SceneObject* FirstActive(SceneObject& object, const auto& accepts) {
  // An inactive object hides its whole subtree from the search.
  if (!object.IsActive()) return nullptr;
  if (accepts(object)) return &object;
  for (SceneObject* child : object.Children())
    if (SceneObject* found = FirstActive(*child, accepts)) return found;
  return nullptr;
}

SceneObject* FirstActive(const std::vector<Scene*>& scenes, const auto& accepts) {
  for (Scene* scene : scenes)
    for (SceneObject* root : scene->Roots())
      if (SceneObject* found = FirstActive(*root, accepts)) return found;
  return nullptr;
}

}  // namespace

World::World(std::uint64_t seed) : random(seed), looks(seed) {
  if (current) throw std::logic_error("a world already exists");
  current = this;
  keptObjects = std::make_unique<Scene>(*this, "Kept objects");
  scenes.push_back(std::make_unique<Scene>(*this, ""));
  activeScene = scenes.front().get();
  // Both scenes are open from the start, whereas a loaded scene is opened only in OpenScene, after
  // it has been built.
  activeScene->isOpen = keptObjects->isOpen = true;
  buildScene = BuildScene;
}

// The order matters. The quitting hooks need all objects, and the hooks that run while scenes
// close may still use subsystems and Current(). The memory of the closed scenes is freed after the
// subsystems are gone, and `current` is cleared last.
World::~World() {
  EndGame();
  while (!scenes.empty()) CloseScene(*scenes.back());
  Empty(*keptObjects);
  loads.clear();
  subsystems.clear();
  closedScenes.clear();
  keptObjects.reset();
  current = nullptr;
}

World& World::Current() {
  if (!current) throw std::logic_error("no world exists yet");
  return *current;
}

bool World::Exists() { return current != nullptr; }

void World::Step(float seconds) {
  FinishLoads();
  Log::FlushOtherThreads();

  ++clock.frame;
  clock.realFrameTime = seconds;
  clock.frameTime = seconds * clock.timeScale;
  clock.realTime += clock.realFrameTime;
  clock.gameTime += clock.frameTime;

  RunSubsystems(Phase::INPUT);
  StartNew();

  physicsDue += clock.frameTime;
  // Runs as many fixed steps as the elapsed game time covers and carries the rest over. With a
  // step of 0.02, a frame of 0.05 runs two steps and leaves 0.01. The tolerance keeps a rounding
  // error from delaying a step that is due, so the rest can be slightly negative.
  while (physicsDue >= clock.physicsStep - 1e-6) {
    physicsDue -= clock.physicsStep;
    clock.physicsTime += clock.physicsStep;
    physicsCalls.Run("EachPhysicsStep", [](Component& component) { component.EachPhysicsStep(); });
    RunSubsystems(Phase::CONTACTS);
    routines.RunAfterPhysics();
  }

  frameCalls.Run("EachFrame", [](Component& component) { component.EachFrame(); });
  routines.RunDue();
  RunSubsystems(Phase::TWEENS);
  RunSubsystems(Phase::ANIMATORS);
  // Components that were queued since the first call start here, so they are in lateCalls before
  // the late hooks of this frame run.
  StartNew();
  RunSubsystems(Phase::ANIMATORS);
  lateCalls.Run("EachLateFrame", [](Component& component) { component.EachLateFrame(); });
  Destruction::Run(*this);
  RunSubsystems(Phase::DRAWING);
  routines.RunEndOfFrame();
  // The routines that have just run may have destroyed more objects.
  Destruction::Run(*this);
}

void World::StartNew() {
  // Uses an index and reads the size each time, so that components queued by a WhenStarted hook
  // are started in the same pass, even if the vector reallocates.
  for (std::size_t i = 0; i < toStart.size(); ++i) {
    Component* component = toStart[i];
    // Cleared before the check, so that a component skipped here because it is inactive can be
    // queued again later.
    component->queuedToStart = false;
    if (!component->activeAndEnabled || component->started) continue;
    // Set before the hook runs, so that a component queued again in the meantime isn't started
    // twice.
    component->started = true;
    FrameList* lists[] = {&physicsCalls, &frameCalls, &lateCalls};
    for (int kind = 0; kind < 3; ++kind)
      if (component->Info().hooks & (1u << kind)) lists[kind]->Add(*component);
    CatchAndLog("WhenStarted", [&] { component->WhenStarted(); });
  }
  toStart.clear();
}

void World::AddSubsystem(std::unique_ptr<WorldSubsystem> subsystem, std::type_index type) {
  // The map owns the subsystem, and the phase only points to it. When() is asked just this once,
  // and subsystems of the same phase run in the order in which they were first requested.
  phases[static_cast<int>(subsystem->When())].push_back(subsystem.get());
  subsystems[type] = std::move(subsystem);
}

void World::RunSubsystems(Phase phase) {
  auto& working = phases[static_cast<int>(phase)];
  // A running subsystem may request another one for the first time, which can append to this
  // vector. The index stays valid then, where an iterator would not.
  for (std::size_t i = 0; i < working.size(); ++i) CatchAndLog("a subsystem", [&] { working[i]->Run(); });
}

// Adds a new object to the tree. None of its components' hooks have run yet.
void World::Insert(SceneObject& object, SceneObject* parent) {
  object.parent = parent;
  object.EnterScene(parent ? parent->scene : activeScene);
  (parent ? parent->children : activeScene->roots).push_back(&object);
}

void World::InsertCopy(SceneObject& copy, SceneObject* parent) {
  // Copying a copy adds the suffix again: "Tree(Clone)" becomes "Tree(Clone)(Clone)".
  copy.name += "(Clone)";
  Insert(copy, parent);
}

SceneObject& World::NewObject(std::string name, SceneObject* parent) {
  auto* object = new SceneObject(std::move(name));
  Insert(*object, parent);
  Activation::Update(*object);
  return *object;
}

SceneObject& World::Instantiate(const SceneObject& original, SceneObject* parent) {
  SceneObject* copy = Copying::CopyTree(original);
  InsertCopy(*copy, parent);
  Activation::Update(*copy);
  return *copy;
}

SceneObject& World::Instantiate(const SceneObject& original, vec3 position, quat rotation,
                                SceneObject* parent) {
  SceneObject* copy = Copying::CopyTree(original);
  InsertCopy(*copy, parent);
  // The copy is placed after it has its parent, because these values are in world space, and
  // before its activation, so that its first hooks already see the final position.
  copy->place.SetPosition(position);
  copy->place.SetRotation(rotation);
  Activation::Update(*copy);
  return *copy;
}

Component* World::InstantiateComponent(const Component& original, SceneObject* parent) {
  SceneObject* copy = nullptr;
  // Copies the whole object, stores it in `copy`, and returns the counterpart of the original
  // component.
  Component* twin = Copying::CopyAlongWith(original, copy);
  InsertCopy(*copy, parent);
  Activation::Update(*copy);
  return twin;
}

SceneObject* World::FindNamed(std::string_view name) const {
  return FirstActive(LoadedScenes(), [name](SceneObject& object) { return object.name == name; });
}

std::vector<SceneObject*> World::FindTagged(std::string_view tag) const {
  std::vector<SceneObject*> found;
  FirstActive(LoadedScenes(), [&](SceneObject& object) {
    if (object.tag == tag) found.push_back(&object);
    // Never accepting an object keeps the search going through all active objects.
    return false;
  });
  return found;
}

void World::KeepAcrossScenes(SceneObject& object) {
  if (object.scene == keptObjects.get()) return;
  object.SetParent(nullptr);
  // Leaves the object alone if it is ending or still has a parent after SetParent, since only a
  // root can move to the kept objects.
  if (object.isEnding || object.parent) return;
  object.LeaveParent();
  object.EnterScene(keptObjects.get());
  keptObjects->roots.push_back(&object);
}

std::shared_ptr<SceneLoad> World::LoadScene(const std::string& name, LoadMode mode) {
  auto load = std::make_shared<SceneLoad>();
  load->name = name;
  load->mode = mode;
  loads.push_back(load);
  return load;
}

std::shared_ptr<SceneLoad> World::PrepareScene(const std::string& name, LoadMode mode) {
  auto load = LoadScene(name, mode);
  // Setting this after queueing is early enough, because the queue is only worked through in Step.
  load->mayActivate = false;
  return load;
}

void World::FinishLoads() {
  // Takes the queue away first, so that loads requested by hooks during OpenScene wait for the
  // next frame. Loads that may not activate yet are queued again.
  std::vector<std::shared_ptr<SceneLoad>> waiting = std::move(loads);
  loads.clear();
  for (auto& load : waiting) {
    if (load->mayActivate)
      OpenScene(*load);
    else
      load->progress = READY_TO_ACTIVATE, loads.push_back(load);
  }
  if (closedScenes.empty()) return;
  // Must come before the scenes are freed: it reads the components' state, and StartNew would
  // otherwise follow pointers into freed memory.
  std::erase_if(toStart, [](Component* component) { return component->GetLife() == Life::DEAD; });
  closedScenes.clear();
}

void World::OpenScene(SceneLoad& load) {
  auto scene = std::make_unique<Scene>(*this, load.name);
  // The new scene is built before the old one is closed, so that a broken file leaves the player where they
  // are.
  bool built = false;
  // `built` stays false if there is no builder or if it throws.
  CatchAndLog("loading a scene", [&] { built = buildScene && buildScene(*scene); });
  if (!built) {
    LogError("The scene \"{}\" could not be loaded", load.name);
    load.done.Finish(false);
    return;
  }
  Scene& opened = *scene;
  if (load.mode == LoadMode::SINGLE) {
    while (!scenes.empty()) CloseScene(*scenes.back());
    // The scene of the kept objects is never closed, so free the memory of its destroyed objects together
    // with the closed scenes.
    closedScenes.push_back(std::make_unique<Scene>(*this, keptObjects->name));
    closedScenes.back()->remains.swap(keptObjects->remains);
    clock.sceneLoadedAt = clock.gameTime;
    // The time left over from the previous scene must not affect when physics steps run.
    physicsDue = 0;
  }
  scenes.push_back(std::move(scene));
  // Closing the old scenes has left the kept objects as the active scene, so this is a real change
  // and raises onActiveSceneChanged.
  if (load.mode == LoadMode::SINGLE) SetActiveScene(opened);
  opened.isOpen = true;
  Activation::SwitchOn(opened.roots);
  load.progress = 1;
  onSceneLoaded(opened, load.mode);
  load.done.Finish();
}

void World::Empty(Scene& scene) {
  // The last hooks may add new objects. Those become active, and are destroyed in the next round. From then
  // on the scene is no longer open, so objects that are added even later never become active.
  do {
    // Iterates over a copy, because destroying changes the list of roots. A hook may also have
    // moved a root to another scene, where it must survive.
    for (SceneObject* root : std::vector<SceneObject*>(scene.roots))
      if (root->scene == &scene) root->DestroyNow();
    Destruction::Run(*this);
    scene.isOpen = false;
  } while (std::ranges::any_of(scene.roots, [](SceneObject* root) { return !root->isEnding; }));
}

void World::CloseScene(Scene& scene) {
  // Makes UnloadScene refuse this scene if one of the hooks below asks for it again.
  scene.isClosing = true;
  Empty(scene);
  // Looked up only after Empty, because the hooks may have changed the list of scenes.
  auto place = std::find_if(scenes.begin(), scenes.end(), [&](auto& held) { return held.get() == &scene; });
  closedScenes.push_back(std::move(*place));
  scenes.erase(place);
  if (activeScene == &scene) activeScene = scenes.empty() ? keptObjects.get() : scenes.front().get();
  // The name is still valid here, because closedScenes now owns the scene.
  onSceneUnloaded(scene.name);
}

bool World::UnloadScene(const std::string& name) {
  Scene* scene = FindScene(name);
  if (!scene || scene->isClosing || scenes.size() < 2) return false;
  CloseScene(*scene);
  return true;
}

void World::SetActiveScene(Scene& scene) {
  if (activeScene == &scene) return;
  activeScene = &scene;
  onActiveSceneChanged(scene);
}

Scene* World::FindScene(std::string_view name) const {
  for (auto& scene : scenes)
    if (scene->name == name) return scene.get();
  return nullptr;
}

std::vector<Scene*> World::LoadedScenes() const {
  std::vector<Scene*> loaded;
  for (auto& scene : scenes) loaded.push_back(scene.get());
  // The kept objects come last, so a search for a single object prefers a match in an ordinary
  // scene.
  loaded.push_back(keptObjects.get());
  return loaded;
}

template <class F>
void World::ForEachComponent(F call) {
  // Collects references before the first call, because a hook may create or destroy objects.
  // Destroyed components are skipped, and new ones aren't called.
  std::vector<Ref<Component>> all;
  for (Scene* scene : LoadedScenes())
    for (SceneObject* root : scene->Roots())
      for (Component* component : root->FindAllInTree<Component>()) all.push_back(component);
  for (Ref<Component>& component : all)
    if (component) call(*component);
}

void World::Pause(bool paused) {
  isPaused = paused;
  ForEachComponent(
      [paused](Component& component) { CatchAndLog("WhenPaused", [&] { component.WhenPaused(paused); }); });
}

void World::EndGame() {
  if (isEnding) return;
  // All objects still exist, so the hooks can use them.
  ForEachComponent(
      [](Component& component) { CatchAndLog("WhenQuitting", [&] { component.WhenQuitting(); }); });
  isEnding = true;
}

std::string World::Describe() const {
  std::string text;
  for (Scene* scene : LoadedScenes()) text += scene->Describe();
  return text;
}

}  // namespace qv
