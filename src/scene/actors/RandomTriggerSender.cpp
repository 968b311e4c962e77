/*
 * Fires one trigger again and again, each time after a newly drawn wait, from a single endless
 * routine that is started through Initialize.
 */
#include "scene/actors/RandomTriggerSender.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void RandomTriggerSender::Describe(ClassDescription& is) {
  is.Named("RandomTriggerSender");
  is.Field("randomTime", &RandomTriggerSender::randomTime);
  is.Field("triggerName", &RandomTriggerSender::triggerName);
  is.Field("MyAnimator", &RandomTriggerSender::MyAnimator, is.FROM_OBJECT);
  is.Field("autoInit", &RandomTriggerSender::autoInit);
}

void RandomTriggerSender::WhenStarted() {
  if (autoInit) Initialize(MyAnimator.Get());
}

// A later call only swaps the animator: the running routine reads MyAnimator anew after each wait,
// and a second routine would add its own triggers.
void RandomTriggerSender::Initialize(Animator* animator) {
  MyAnimator = animator;
  if (!sending.IsRunning()) sending = Start(SendNowAndThen());
}

Routine RandomTriggerSender::SendNowAndThen() {
  while (true) {
    co_await Seconds(GetWorld().looks.Range(randomTime.x, randomTime.y));
    if (MyAnimator) MyAnimator->Trigger(triggerName);
  }
}

}  // namespace qv
