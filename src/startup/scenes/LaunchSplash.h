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

// A splash whose pictures come and go by an animator, at the triggers "in" and "out". It outlives its scene:
// the last picture leaves over the next one.
class LaunchSplash : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override;

  // Called by the clips.
  void AnimationInEnded() { Start(StayAndLeave()); }
  void AnimationOutEnded();

  const std::string& LevelToLoad() const { return nextSceneName; }

  std::vector<const Sprite*> textures;
  Ref<Image> splashImage;
  Ref<Animator> myAnimator;
  float idleTime = 1;  // seconds for each picture but the last
  bool tapToSkip = false;
  std::string nextSceneName;

 private:
  Routine StayAndLeave();

  std::shared_ptr<SceneLoad> async;
  bool isTapped = false;
};

}  // namespace qv
