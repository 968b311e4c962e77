#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "platform/base/Clock.h"
#include "platform/base/Event.h"
#include "platform/base/Random.h"
#include "platform/object/FrameList.h"
#include "platform/object/Scene.h"
#include "platform/routine/Routines.h"

namespace qv {

// The places in the frame at which parts of the platform do their work. The animators come twice: what has
// just been started may have switched on some more.
enum class Phase { INPUT, CONTACTS, TWEENS, ANIMATORS, DRAWING, COUNT };

// A part of the platform that works once a frame for the whole world, such as the tweens. The world makes
// each when it is first asked for; its constructor takes the World.
class WorldPart {
 public:
  virtual ~WorldPart() = default;
  // Where in the frame Run is called.
  virtual Phase When() const = 0;
  virtual void Run() = 0;
};

enum class LoadMode { SINGLE, ADDITIVE };

// A scene on its way in. Its progress holds at 0.9 until activation is allowed; routines can await it.
class SceneLoad {
 public:
  std::string name;
  LoadMode mode = LoadMode::SINGLE;
  float progress = 0;
  bool mayActivate = true;
  Completion done;

  // For routines.
  bool BeginWait(RunningRoutine& routine) { return done.BeginWait(routine); }
};

// Everything that exists in one run of the game: the loaded scenes, the clocks, chance, and the order of the
// frame.
class World {
 public:
  explicit World(std::uint64_t seed = 1);
  World(const World&) = delete;
  World& operator=(const World&) = delete;
  ~World();

  // The world that is there now; tests make a new one each.
  static World& Current();
  static bool Exists();

  Clock clock;
  Random random;
  Random looks;  // chance for what is only seen, such as sparks: it never changes the game
  Routines routines{clock};

  // Runs one whole frame that lasts this many seconds of real time.
  void Step(float seconds = 1 / 60.0f);

  // The one part of this class, made at the first call.
  template <class Part>
  Part& Get() {
    auto& part = parts[typeid(Part)];
    if (!part) {
      auto made = std::make_unique<Part>(*this);
      Part& result = *made;
      AddPart(std::move(made), typeid(Part));
      return result;
    }
    return static_cast<Part&>(*part);
  }

  // ---- Objects ----

  // Makes an empty object under this parent, or at the top of the active scene.
  SceneObject& NewObject(std::string name, SceneObject* parent = nullptr);

  // Makes a copy of a template or of a living object, with everything below it. It keeps the original's place
  // in the parent. The components' WhenCreated and WhenEnabled have run when this returns.
  SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
  SceneObject& Instantiate(const SceneObject& original, vec3 position, quat rotation = {1, 0, 0, 0},
                           SceneObject* parent = nullptr);

  // The same for an original that is known by one of its components; returns the copy's.
  template <class T>
  requires std::is_base_of_v<Component, T> T& Instantiate(const T& original, SceneObject* parent = nullptr) {
    return *static_cast<T*>(InstantiateComponent(original, parent));
  }

  // Searches of the active objects of all loaded scenes.
  template <class T>
  T* Find() const;
  template <class T>
  std::vector<T*> FindAll() const;
  SceneObject* FindNamed(std::string_view name) const;
  std::vector<SceneObject*> FindTagged(std::string_view tag) const;

  // Keeps an object, with everything below it, when scenes are replaced.
  void KeepAcrossScenes(SceneObject& object);

  // ---- Scenes ----

  // Fills a scene with the objects that its file names. False if there is no such scene.
  std::function<bool(Scene&)> buildScene;

  // Loads a scene between this frame and the next. The load's progress can be watched and awaited.
  std::shared_ptr<SceneLoad> LoadScene(const std::string& name, LoadMode mode = LoadMode::SINGLE);

  // The same in the background, held at 0.9 until mayActivate is set.
  std::shared_ptr<SceneLoad> PrepareScene(const std::string& name, LoadMode mode = LoadMode::SINGLE);

  // Destroys all of a scene's objects now. False if it is not loaded, or is the only one.
  bool UnloadScene(const std::string& name);

  Scene& ActiveScene() { return *activeScene; }
  void SetActiveScene(Scene& scene);
  Scene* FindScene(std::string_view name) const;
  std::vector<Scene*> LoadedScenes() const;

  // While one scene replaces all others there is none for a moment: what is made by those who hear of the
  // last one's end is kept across scenes.
  Event<Scene&, LoadMode> onSceneLoaded;
  Event<const std::string&> onSceneUnloaded;
  Event<Scene&> onActiveSceneChanged;

  // ---- The program ----

  // Tells all components that the program goes to the background, or comes back.
  void Pause(bool paused);
  bool IsPaused() const { return isPaused; }

  // Asks the program to end after this frame.
  void Quit() { quitAsked = true; }
  bool IsQuitAsked() const { return quitAsked; }

  // Runs WhenQuitting everywhere, once. The destructor does so too.
  void EndGame();
  bool IsEnding() const { return isEnding; }

  // All trees of objects as text.
  std::string Describe() const;

 private:
  friend class Activation;
  friend class Component;
  friend class Destruction;
  friend class SceneObject;

  struct DelayedEnd {
    Ref<SceneObject> object;
    double due;
  };

  void AddPart(std::unique_ptr<WorldPart> part, std::type_index type);
  void RunParts(Phase phase);
  void StartNew();
  void FinishLoads();
  void OpenScene(SceneLoad& load);
  void CloseScene(Scene& scene);
  void Empty(Scene& scene);
  void Insert(SceneObject& object, SceneObject* parent);
  void InsertCopy(SceneObject& copy, SceneObject* parent);
  Component* InstantiateComponent(const Component& original, SceneObject* parent);
  template <class F>
  void ForEachComponent(F call);

  std::vector<std::unique_ptr<Scene>> scenes;
  std::vector<std::unique_ptr<Scene>> closedScenes;  // freed between frames
  std::unique_ptr<Scene> keptObjects;
  Scene* activeScene = nullptr;
  std::vector<std::shared_ptr<SceneLoad>> loads;

  FrameList physicsCalls{0};
  FrameList frameCalls{1};
  FrameList lateCalls{2};
  std::vector<Component*> toStart;
  std::vector<Ref<Entity>> doomed;
  std::vector<DelayedEnd> delayedEnds;
  std::map<std::type_index, std::unique_ptr<WorldPart>> parts;
  std::vector<WorldPart*> phases[static_cast<int>(Phase::COUNT)];
  double physicsDue = 0;
  bool isPaused = false;
  bool quitAsked = false;
  bool isEnding = false;
};

template <class T>
T* World::Find() const {
  for (Scene* scene : LoadedScenes())
    for (SceneObject* root : scene->Roots())
      if (T* found = root->FindInTree<T>()) return found;
  return nullptr;
}

template <class T>
std::vector<T*> World::FindAll() const {
  std::vector<T*> found;
  for (Scene* scene : LoadedScenes())
    for (SceneObject* root : scene->Roots())
      for (T* match : root->FindAllInTree<T>()) found.push_back(match);
  return found;
}

}  // namespace qv
