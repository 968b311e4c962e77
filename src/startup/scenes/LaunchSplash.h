#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class Image;
class SceneLoad;
class Sprite;

// A splash screen with several pictures, which an animator shows and hides with the triggers "in" and "out".
// Its object survives the change of scene, so that the last picture can fade out over the next scene.
class LaunchSplash : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override;

  // Called by the animations.
  void AnimationInEnded() { Start(StayAndLeave()); }
  void AnimationOutEnded();

  const std::string& LevelToLoad() const { return nextSceneName; }

  std::vector<const Sprite*> textures;
  Ref<Image> splashImage;
  Ref<Animator> myAnimator;
  float idleTime = 1;  // seconds to show each picture except the last one
  bool tapToSkip = false;
  std::string nextSceneName;

 private:
  Routine StayAndLeave();

  std::shared_ptr<SceneLoad> async;
  bool isTapped = false;
};

}  // namespace qv
