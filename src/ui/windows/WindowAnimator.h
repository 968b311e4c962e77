#pragma once

#include "platform/object/Component.h"
#include "ui/windows/WindowData.h"

namespace qv {

class Animator;

// Plays a window's animations on the animator beside it, and tells when one is over: at the end of the frame
// in which its clip said so, with the window standing still in its last pose. A window adds it by itself.
class WindowAnimator : public Component {
 public:
  static void Describe(ClassDescription& is);

  Event<const GUIAnimation&> OnAnimationEnd;

  void WhenCreated() override;

  // From a loop it blends over; from anything else it begins anew.
  void Play(GUIAnimationContext currentAnimation, const GUIAnimation& animationToPlay);

  // ---- What the clips call at their first and last picture ----
  void TweenStarted();
  void TweenEnded();

 private:
  Routine PlayThrough(bool blends);
  void End();
  Routine ReportEnd();

  Ref<Animator> animator;
  GUIAnimation guiAnimation;
  bool isAwaited = false;
};

}  // namespace qv
