#pragma once

#include <string>
#include <vector>

#include "app/scenes/SplashEvents.h"
#include "platform/object/Component.h"

namespace qv {

class SpriteRenderer;

// One picture of the splash scene.
struct Splash {
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> spriteRenderer;
  Color backgroundColor{0, 0, 0, 1};
  float customAlphaTransitionTime = 1;
  float customDelayAfterAlpha = 2;
};

// Fades in its pictures one after another while the game starts up. The last one stays until the game is
// ready. Then the next scene is loaded, normally the home screen.
class SplashesLauncher : public Component, public SplashEvents {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override;

  Routine LoadNextScene();

  std::vector<Splash> splashes;
  bool isPossibleToSkipSplashes = true;  // by tapping the screen
  bool isCustomForEachSplash = false;    // use the times in Splash instead of the two fields below
  float alphaTransitionTime = 1;
  float delayAfterAlpha = 2;
  std::string nextLevelName;
  std::string alternativeScene;  // used if the player's age isn't known
  std::string bundleName;        // bundle of the next scene, if ProgressionFTUE has replaced that scene

 private:
  Routine ChooseNextScene();
  Routine ShowSplashes();
  Routine Show(Splash splash);

  bool isLeaving = false;
};

}  // namespace qv
