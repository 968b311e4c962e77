#pragma once

#include "platform/object/Component.h"
#include "ui/windows/WindowData.h"

namespace qv {

class Animator;

// Plays a window's animations with the animator on the same object. Raises OnAnimationEnd at the end of the
// frame in which the clip has reported its end. The window is then frozen in its final pose. Added
// automatically by Window.
class WindowAnimator : public Component {
 public:
  static void Describe(ClassDescription& is);

  Event<const GUIAnimation&> OnAnimationEnd;

  void WhenCreated() override;

  // If a loop is playing, blends from it to the new animation. Otherwise, starts without blending.
  void Play(GUIAnimationContext currentAnimation, const GUIAnimation& animationToPlay);

  // ---- Called by the clips on their first and last frame ----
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
