/*
 * Plays one animation at a time and reports its end at most once. Play starts PlayThrough; the
 * clip's calls to TweenStarted or TweenEnded, or the end of the state, then lead to End. The first
 * of them to get through clears isAwaited, so the later ones do nothing.
 */
#include "ui/windows/WindowAnimator.h"

#include "core/log/Debugger.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void WindowAnimator::Describe(ClassDescription& is) {
  is.Named("WindowAnimator");
  is.Method("TweenStarted", &WindowAnimator::TweenStarted);
  is.Method("TweenEnded", &WindowAnimator::TweenEnded);
}

void WindowAnimator::WhenCreated() {
  animator = Object().Find<Animator>();
  if (!animator) Debugger::LogError("There are no animator attached to this window.");
}

void WindowAnimator::Play(GUIAnimationContext currentAnimation, const GUIAnimation& animationToPlay) {
  // Also stops a ReportEnd that is still waiting, so the previous animation can't report its end
  // during this one.
  StopRoutines();
  guiAnimation = animationToPlay;
  // Without listeners, End does nothing, so the animator isn't frozen in the final pose.
  isAwaited = OnAnimationEnd.HasListeners();
  if (animator) {
    Start(PlayThrough(currentAnimation == GUIAnimationContext::Loop));
    return;
  }
  Debugger::LogDebug("There is no animator to play the animation: " + NameOf(guiAnimation.animationContext));
  End();
}

Routine WindowAnimator::PlayThrough(bool blends) {
  constexpr float BLEND_FRACTION = 0.05f;
  const std::string state = guiAnimation.GetGUIAnimationName();
  animator->SetEnabled(true);
  if (guiAnimation.delay > 0) {
    // Update(0) applies the first frame at once, and speed 0 holds it during the delay.
    animator->Play(state);
    animator->Update(0);
    animator->speed = 0;
    Debugger::LogVerbose("Waiting delay started animation: " + NameOf(guiAnimation.animationContext));
    co_await RealSeconds(guiAnimation.delay);
    Debugger::LogVerbose("Waiting delay ended animation: " + NameOf(guiAnimation.animationContext));
  }
  animator->speed = 1;
  // A duration of 0.25 blends for 0.0125 seconds; a negative one is treated as 0.
  if (blends)
    animator->CrossFade(state, BLEND_FRACTION * std::max(0.0f, guiAnimation.duration));
  else
    animator->Play(state);
  animator->Update(0);  // in case the animators have already been updated in this frame

  // Also end if the clip doesn't call TweenEnded or is interrupted by another state. Otherwise, the screen
  // would stay locked.
  co_await animator->StateEnded(state);
  End();
}

void WindowAnimator::TweenStarted() {
  if (guiAnimation.duration < 0) End();
}

void WindowAnimator::TweenEnded() {
  if (guiAnimation.duration >= 0) End();
}

void WindowAnimator::End() {
  if (std::exchange(isAwaited, false)) Start(ReportEnd());
}

Routine WindowAnimator::ReportEnd() {
  if (animator) {
    // Jumps to the end of the clip, which may have only just started if the duration is negative.
    // The pose must be applied before the animator is disabled.
    animator->Play(guiAnimation.GetGUIAnimationName(), 0, 1);
    animator->Update(0);
    animator->SetEnabled(false);
  }
  co_await EndOfFrame();
  OnAnimationEnd(guiAnimation);
}

}  // namespace qv
