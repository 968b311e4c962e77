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

// The points in a frame at which the platform's subsystems run. ANIMATORS runs twice, because components that
// have just been started may have activated more animators.
enum class Phase { INPUT, CONTACTS, TWEENS, ANIMATORS, DRAWING, COUNT };

// A part of the platform that exists once per world and runs at a fixed point of each frame, such as the
// tweens. The world creates each subsystem when it is first requested, and passes itself to the constructor.
class WorldSubsystem {
 public:
  virtual ~WorldSubsystem() = default;
  // The point in the frame at which Run is called.
  virtual Phase When() const = 0;
  virtual void Run() = 0;
};

enum class LoadMode { SINGLE, ADDITIVE };

// A scene that is being loaded. Its progress stops at 0.9 until mayActivate is set. Routines can await it.
class SceneLoad {
 public:
  std::string name;
  LoadMode mode = LoadMode::SINGLE;
  float progress = 0;
  bool mayActivate = true;
  Completion done;

  // Called by co_await.
  bool BeginWait(RunningRoutine& routine) { return done.BeginWait(routine); }
};

// Everything that exists in one run of the game: the loaded scenes, the clocks, the random numbers, and the
// order of steps in a frame.
class World {
 public:
  explicit World(std::uint64_t seed = 1);
  World(const World&) = delete;
  World& operator=(const World&) = delete;
  ~World();

  // Returns the world. Only one exists at a time; each test creates its own.
  static World& Current();
  static bool Exists();

  Clock clock;
  Random random;
  Random looks;  // random numbers for visual effects such as sparks, which must not affect the game
  Routines routines{clock};

  // Runs one frame. `seconds` is the real time that has passed since the previous frame.
  void Step(float seconds = 1 / 60.0f);

  // Returns the world's only instance of this class, and creates it on the first call.
  template <class Subsystem>
  Subsystem& Get() {
    auto& subsystem = subsystems[typeid(Subsystem)];
    if (!subsystem) {
      auto made = std::make_unique<Subsystem>(*this);
      Subsystem& result = *made;
      AddSubsystem(std::move(made), typeid(Subsystem));
      return result;
    }
    return static_cast<Subsystem&>(*subsystem);
  }

  // ---- Objects ----

  // Creates an empty object as a child of this parent, or as a root object of the active scene.
  SceneObject& NewObject(std::string name, SceneObject* parent = nullptr);

  // Copies a template or an existing object with all its descendants. The copy keeps the original's position
  // relative to the parent. The components' WhenCreated and WhenEnabled have run when this returns.
  SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
  SceneObject& Instantiate(const SceneObject& original, vec3 position, quat rotation = {1, 0, 0, 0},
                           SceneObject* parent = nullptr);

  // Copies the object of this component in the same way, and returns the component's copy.
  template <class T>
  requires std::is_base_of_v<Component, T> T& Instantiate(const T& original, SceneObject* parent = nullptr) {
    return *static_cast<T*>(InstantiateComponent(original, parent));
  }

  // Searches the active objects of all loaded scenes.
  template <class T>
  T* Find() const;
  template <class T>
  std::vector<T*> FindAll() const;
  SceneObject* FindNamed(std::string_view name) const;
  std::vector<SceneObject*> FindTagged(std::string_view tag) const;

  // Keeps an object and its descendants when scenes are replaced.
  void KeepAcrossScenes(SceneObject& object);

  // ---- Scenes ----

  // Fills a scene with the objects from its file. Returns false if there is no such scene.
  std::function<bool(Scene&)> buildScene;

  // Loads a scene before the next frame starts. The progress can be watched and awaited.
  std::shared_ptr<SceneLoad> LoadScene(const std::string& name, LoadMode mode = LoadMode::SINGLE);

  // Like LoadScene, but waits at a progress of 0.9 until mayActivate is set.
  std::shared_ptr<SceneLoad> PrepareScene(const std::string& name, LoadMode mode = LoadMode::SINGLE);

  // Destroys all objects of a scene immediately. Returns false if it isn't loaded, or is the only scene.
  bool UnloadScene(const std::string& name);

  Scene& ActiveScene() { return *activeScene; }
  void SetActiveScene(Scene& scene);
  Scene* FindScene(std::string_view name) const;
  std::vector<Scene*> LoadedScenes() const;

  // While one scene replaces all others, there is briefly no scene at all. Subscribers to the last
  // onSceneUnloaded can still create objects, which are then kept across scenes.
  Event<Scene&, LoadMode> onSceneLoaded;
  Event<const std::string&> onSceneUnloaded;
  Event<Scene&> onActiveSceneChanged;

  // ---- The program ----

  // Calls WhenPaused on the components of all active objects: with true when the program goes to the
  // background, and with false when it returns.
  void Pause(bool paused);
  bool IsPaused() const { return isPaused; }

  // Ends the program after this frame.
  void Quit() { quitRequested = true; }
  bool IsQuitRequested() const { return quitRequested; }

  // Calls WhenQuitting on the components of all active objects, but only once. The destructor calls this,
  // too.
  void EndGame();
  bool IsEnding() const { return isEnding; }

  // Lists the objects of all scenes as text.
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

  void AddSubsystem(std::unique_ptr<WorldSubsystem> subsystem, std::type_index type);
  void RunSubsystems(Phase phase);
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
  std::vector<Ref<Entity>> toDestroy;
  std::vector<DelayedEnd> delayedEnds;
  std::map<std::type_index, std::unique_ptr<WorldSubsystem>> subsystems;
  std::vector<WorldSubsystem*> phases[static_cast<int>(Phase::COUNT)];
  double physicsDue = 0;
  bool isPaused = false;
  bool quitRequested = false;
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
