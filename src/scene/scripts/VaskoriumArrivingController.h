#pragma once

#include "platform/object/Component.h"

namespace qv {

class Animator;

// The fortress, which comes closer as the player completes the goals. It is moved by the
// VaskoriumArrivingWinPercentageReactor on the same object. When the player leaves the level after the win, a
// final animation plays before the hub is loaded.
class VaskoriumArrivingController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Called at the end of the final animation.
  void ExitCorvathAnimation();

  Ref<Animator> myAnimator;

 private:
  void InitComponent();

  Subscription levelLoaded;
};

}  // namespace qv
