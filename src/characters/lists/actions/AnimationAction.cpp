#include "characters/lists/actions/AnimationAction.h"

#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

const EnumNames& NamesOf(AnimationActionData::AnimationType) {
  static const EnumNames names{"ManualFinish", "AutoFinishByTime", "AutoFinishByNormalizedTime"};
  return names;
}

void AnimationActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("AnimationAction");
  is.Field("animType", &AnimationActionData::animType);
  is.Field("methodToCall", &AnimationActionData::methodToCall);
  is.Field("delayToStart", &AnimationActionData::delayToStart);
  is.Field("normalizedTime", &AnimationActionData::normalizedTime);
  is.Field("timeToNextAction", &AnimationActionData::timeToNextAction);
}

void AnimationAction::Describe(ClassDescription& is) { is.Named("AnimationAction"); }

void AnimationAction::OnEnter() {
  AbstractAction::OnEnter();
  timer = 0;
  hasBegun = false;
  starting = Start(Begin());
}

Routine AnimationAction::Begin() {
  if (data.delayToStart > 0) co_await Seconds(data.delayToStart);
  hasBegun = true;
  begunInFrame = GetWorld().clock.frame;
  // An action without a method is just a pause. It must end by itself, because the model won't finish it.
  using enum AnimationActionData::AnimationType;
  const bool isPause = data.methodToCall.empty() && data.animType != ManualFinish;
  if (isPause || Model().Perform(data.methodToCall)) co_return;
  LogError("{} has no animation \"{}\"", MyCharacter().characterName, data.methodToCall);
  data.methodToCall.clear();  // log the error only once
  if (data.animType == ManualFinish) data.animType = AutoFinishByTime;
}

void AnimationAction::OnUpdate() {
  if (!hasBegun) return;
  timer += GetWorld().clock.frameTime;
  if (IsOver()) FinishAnimation();
}

bool AnimationAction::IsOver() {
  using enum AnimationActionData::AnimationType;
  if (data.animType == AutoFinishByTime) return timer >= data.timeToNextAction;
  if (data.animType != AutoFinishByNormalizedTime) return false;
  const Animator* poses = Model().MyAnimator();
  if (!poses) return true;
  // Until the end of the next frame, the animator may still show the previous clip. That clip has already
  // played long enough and would end the action too early.
  return GetWorld().clock.frame > begunInFrame + 1 && poses->NormalizedTime() >= data.normalizedTime;
}

std::string AnimationAction::GetName() const {
  return AbstractAction::GetName() + " (" + data.methodToCall + ")";
}

}  // namespace qv
