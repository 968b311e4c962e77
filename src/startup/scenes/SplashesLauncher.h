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

// Fades its pictures in, one after the other, while the game starts up. The last one stays until the game is
// ready; then the player goes home, or to the age gate.
class SplashesLauncher : public Component, public SplashEvents {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override;

  Routine LoadNextScene();

  std::vector<Splash> splashes;
  bool isPossibleToSkipSplashes = true;  // by a tap
  bool isCustomForEachSplash = false;    // their own times count in place of these two
  float alphaTransitionTime = 1;
  float delayAfterAlpha = 2;
  std::string nextLevelName;
  std::string alternativeScene;  // for a player whose age is not known
  std::string bundleName;        // in which the next scene stands, for whoever changes it

 private:
  Routine ChooseNextScene();
  Routine ShowSplashes();
  Routine Show(Splash splash);

  bool isLeaving = false;
};

}  // namespace qv
