#pragma once

#include <string>
#include <vector>

#include "app/scenes/LoadTransition.h"
#include "core/Singleton.h"
#include "platform/base/Hold.h"

namespace qv {

class Animator;
class Camera;
class Image;

// Implemented by components that continue preparing a scene after it has been loaded. The loading screen
// stays open until CanBeShown returns true for all of them.
class IUnfinishedScene {
 public:
  virtual bool CanBeShown() const = 0;

 protected:
  ~IUnfinishedScene() = default;
};

// Provides tips for the loading screen. Implemented by a component of the root object.
class ILoadingTips {
 public:
  // Returns the template of a tip, or null if there is none to show.
  virtual const SceneObject* GetValidTip() = 0;

 protected:
  ~ILoadingTips() = default;
};

// Handles all scene changes, except those during start-up. The loading screen covers the old scene with the
// current planet's image and robot, loads the new scene, and then reveals it. Each scene change creates a new
// loading screen, which is destroyed afterwards.
//
//   LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE);
class LoadingScreen : public Singleton<LoadingScreen> {
 public:
  static void Describe(ClassDescription& is);

  // Whether a loading screen is open.
  static bool isInstanced() { return IsInstanceValid(); }

  // Sets the scene to load. Returns false if the old scene has already been unloaded, because the choice can
  // no longer be changed then.
  bool LoadScene(const std::string& scene, bool showTip = true);

  inline static Event<> OnStart;
  // Raised when a level is requested, unless the level is being restarted. Listeners can start loading the
  // level's sounds.
  inline static Event<> OnLevelRequested;
  // Raised when the new scene has been loaded, but is still hidden by the loading screen.
  inline static Event<> OnStartVanishing;
  // Raised when the new scene is visible.
  inline static Event<> OnEndedLoadingScreen;

  // Called by animation clips at the end of the opening and closing animations.
  void EndedIntroTransition() { Start(ChangeScene()); }
  void EndedTransition();

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

  Ref<Image> LoadingImage;
  Ref<SceneObject> KR6Transform;  // where the planet's robot is placed
  Ref<SceneObject> tipTransform;
  Ref<SceneObject> loadingScreenCanvas;
  Ref<Camera> renderLoadingCamera;
  Ref<Animator> transitionAnimator;
  Ref<AlphaMask> alphaMask;
  std::vector<LoadTransition> loadTransitionsOut;
  int testLoad = -1;         // index of the closing animation; if below 0, the first one is used
  float minLoadingTime = 2;  // minimum loading time, in seconds of real time
  float postLoadDelay = 2;   // seconds between the end of loading and the closing animation
  bool debugLog = false;

 private:
  void ShowPicture();
  void ShowRobot();
  void ShowTip();
  Routine ChangeScene();
  Routine CloseWindows();
  Routine LoadNextScene();
  void Close();
  void Trace(const std::string& line) const;

  std::string nextScene;
  bool isLoading = false;
  Hold noBackKey;
};

// Returns from a level to the hub. The hub then opens the map again.
void GoToBrivoBayFromGame();

}  // namespace qv
