/*
 * Eases the world's time scale up when a finger goes down during the free fall, and back to 1 when
 * the finger lifts or the fall ends. Match events switch a flag, the finger handlers act only
 * while it is set, and each eased change goes through one tween, so a new change replaces the
 * running one.
 */
#include "levelflow/input/QVFastForward.h"

#include "engine/flow/Match3Logic.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void QVFastForward::Describe(ClassDescription& is) {
  is.Named("QVFastForward");
  is.Field("maxSpeed", &QVFastForward::maxSpeed);
  is.Field("tweenTime", &QVFastForward::tweenTime);
}

void QVFastForward::WhenCreated() {
  Match3Logic::OnFreeFall.Subscribe(this, [this] { isFreeFall = true; });
  Match3Logic::OnFreeFallFinished.Subscribe(this, &QVFastForward::HandleOnFreeFallFinished);
  TobrinInputManager& input = *TobrinInputManager::Instance();
  input.FingerDown.Subscribe(this, [this](const FingerRecord&) {
    if (isFreeFall) EaseTo(maxSpeed);
  });
  input.FingerUp.Subscribe(this, [this](const FingerRecord&) {
    if (isFreeFall) EaseTo(1);
  });
}

void QVFastForward::HandleOnFreeFallFinished() {
  isFreeFall = false;
  EaseTo(1);
}

void QVFastForward::EaseTo(float speed) {
  float& timeScale = GetWorld().clock.timeScale;
  // Kill the old tween before comparing, or it could keep writing to the time scale.
  change.Kill();
  if (timeScale == speed) return;
  change = Animate(this, timeScale, speed, tweenTime, [&timeScale](float now) { timeScale = now; })
               .Ease(IN_OUT_QUAD)
               .InRealTime();
}

// Restores the normal speed if the player leaves the level early.
void QVFastForward::WhenDestroyed() {
  // A finished tween can leave the raised speed in place, so checking the tween alone isn't
  // enough.
  if (isFreeFall || change.IsPlaying()) GetWorld().clock.timeScale = 1;
}

}  // namespace qv
