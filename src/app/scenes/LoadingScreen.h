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

// A scene that takes a while to put itself together. The loading screen stays until each of these agrees.
class IUnfinishedScene {
 public:
  virtual bool CanBeShown() const = 0;

 protected:
  ~IUnfinishedScene() = default;
};

// Whoever on the root knows what is still worth telling the player.
class ILoadingTips {
 public:
  // The template of a tip, or null.
  virtual const SceneObject* GetValidTip() = 0;

 protected:
  ~ILoadingTips() = default;
};

// The one way from scene to scene after the splash: the chapter's picture and its robot cover the old scene,
// stay while it is exchanged, and uncover the new one. There is one for each change, and none in between.
//
//   LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE);
class LoadingScreen : public Singleton<LoadingScreen> {
 public:
  static void Describe(ClassDescription& is);

  // A change of scenes is under way.
  static bool isInstanced() { return IsInstanceValid(); }

  // Says where to go. False once the old scene has gone: then it is too late for another wish.
  bool LoadScene(const std::string& scene, bool showTip = true);

  inline static Event<> OnStart;
  // A level is asked for that is not the same one again: time to load its sounds.
  inline static Event<> OnLevelAhead;
  // The new scene stands, still covered.
  inline static Event<> OnStartVanishing;
  // It is in sight.
  inline static Event<> OnEndedLoadingScreen;

  // Called by the clips, at the end of the opening and of the closing.
  void EndedIntroTransition() { Start(ChangeScene()); }
  void EndedTransition();

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

  Ref<Image> LoadingImage;
  Ref<SceneObject> KR6Transform;  // where the chapter's robot stands
  Ref<SceneObject> tipTransform;
  Ref<SceneObject> loadingScreenCanvas;
  Ref<Camera> renderLoadingCamera;
  Ref<Animator> transitionAnimator;
  Ref<AlphaMask> alphaMask;
  std::vector<LoadTransition> loadTransitionsOut;
  int testLoad = -1;         // which of them to try out; the first if below 0
  float minLoadingTime = 2;  // real seconds before the new scene may come to life
  float postLoadDelay = 2;   // seconds from then to the closing
  bool debugLog = false;

 private:
  void ShowPicture();
  void ShowRobot();
  void ShowTip();
  Routine ChangeScene();
  Routine PutWindowsAway();
  Routine LoadNextScene();
  void Close();
  void Trace(const std::string& line) const;

  std::string nextScene;
  bool isLoading = false;
  Hold noBackKey;
};

// Leaves a level for the hub, which opens the level's map again.
void GoToBrivoBayFromGame();

}  // namespace qv
