#include "scene/actors/DirectorAction.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/sound/SoundSource.h"

namespace qv {

const EnumNames& NamesOf(DirectorAction::OnEvent) {
  static const EnumNames names{"OnEnterState", "OnExitState", "OnNormalizedTime", "OnDestroy"};
  return names;
}

const EnumNames& NamesOf(DirectorAction::DirectorActionType) {
  static const EnumNames names{"None",
                               "SendAnimatorParameter",
                               "SendMessage",
                               {"AutoMessage", 4},
                               "ResetTrigger",
                               "PlayAnim",
                               "SendAnimatorFloat",
                               "SendAudioEvent",
                               "Send3DAudioEvent",
                               "SendMessageWithSender",
                               "SendMessageToParent"};
  return names;
}

void DirectorAction::Describe(ClassDescription& is) {
  is.Named("DirectorAction");
  is.Field("onEvent", &DirectorAction::onEvent);
  is.Field("action", &DirectorAction::action);
  is.Field("receiverName", &DirectorAction::receiverName);
  is.Field("actionName", &DirectorAction::actionName);
  is.Field("actionOption", &DirectorAction::actionOption);
  is.Field("floatValue", &DirectorAction::floatValue);
  is.Field("delay", &DirectorAction::delay);
  is.Field("loopable", &DirectorAction::loopable);
  is.Field("delayOnEnter", &DirectorAction::delayOnEnter);
  is.Field("loopsOnEnter", &DirectorAction::loopsOnEnter);
}

// ---- When ----

void DirectorAction::WhenEntered(Animator& animator, int) {
  if (onEvent == OnEvent::OnEnterState) DoDelayedAction(animator, delayOnEnter, loopsOnEnter);
  if (delay > 1) delay -= std::ceil(delay) - 1;
}

void DirectorAction::EachUpdate(Animator& animator, int layer) {
  if (onEvent != OnEvent::OnNormalizedTime) return;
  const float played = animator.PlayedPart(layer);
  if (loopable && delayedEventCalled && played > 1) {
    delayedEventCalled = false;
    ++delay;
  }
  if (delayedEventCalled || played < delay) return;
  delayedEventCalled = true;
  DoAction(&animator);
}

void DirectorAction::WhenLeft(Animator& animator, int) {
  if (onEvent == OnEvent::OnExitState) DoAction(&animator);
  delayedEventCalled = false;
  ++timesLeft;
}

void DirectorAction::WhenDestroyed() {
  if (onEvent == OnEvent::OnDestroy) DoAction(nullptr);
}

void DirectorAction::DoDelayedAction(Animator& animator, float seconds, int loops) {
  animator.Start(Repeat(animator, seconds, loops, timesLeft));
}

// The cue that is on its way when the state is left still comes.
Routine DirectorAction::Repeat(Ref<Animator> animator, float seconds, int loops, int visit) const {
  do {
    co_await Seconds(seconds);
    DoAction(animator.Get());
  } while (visit == timesLeft && (loops == -1 || (loops > 1 && --loops > 0)));
}

// ---- What ----

void DirectorAction::DoAction(Animator* animator) const {
  using enum DirectorActionType;
  const bool lacksAnimator = !animator && (action == AutoMessage || action == ResetTrigger);
  if (action == None || lacksAnimator || !NamesOf(action).Name(static_cast<int>(action)))
    return LogError("No action defined for this animator");
  if (actionName.empty()) return;
  switch (action) {
    case SendAnimatorParameter:
      if (Animator* other = ReceivingAnimator()) other->Trigger(actionName);
      return;
    case SendAnimatorFloat:
      if (Animator* other = ReceivingAnimator()) other->Set(actionName, floatValue);
      return;
    case PlayAnim:
      if (Animator* other = Receiver() ? Receiver()->Find<Animator>() : nullptr) other->Play(actionName);
      return;
    case ResetTrigger:
      return animator->ResetTrigger(actionName);
    case SendMessage:
      return SendMessageTo(Receiver());
    case SendMessageWithSender:
      return SendMessageTo(Receiver(), animator);
    case AutoMessage:
      return SendMessageTo(&animator->Object());
    case SendMessageToParent:
      if (animator) SendUpwards(*animator);
      return;
    case SendAudioEvent:
      return AudioEventsBroadcaster::SendAudioEvent(actionName, actionOption);
    case Send3DAudioEvent:
      return SoundFromObject(animator);
    case None:
      return;
  }
}

void DirectorAction::SoundFromObject(Animator* animator) const {
  if (receiverName.empty()) {
    if (!animator) return LogError("DO ACTION FAILED {}  to:{}", actionName, receiverName);
    return AudioEventsBroadcaster::Send3DAudioEvent(actionName, &animator->Object(), actionOption);
  }
  SceneObject* receiver = Receiver();
  if (!receiver) return;
  if (auto* source = receiver->Find<SoundSource>())
    AudioEventsBroadcaster::Send3DAudioEvent(actionName, source);
  else
    AudioEventsBroadcaster::Send3DAudioEvent(actionName, receiver, actionOption);
}

void DirectorAction::SendMessageTo(SceneObject* receiver, Animator* sender) const {
  CallArgument argument;
  if (sender) argument.object = sender->Object();
  if (receiver && receiver->Call(actionName, argument) == 0)
    LogError("A clip calls {}, which nobody on {} has", actionName, receiver->name);
}

void DirectorAction::SendUpwards(Animator& sender) const {
  int answers = 0;
  for (SceneObject* object = &sender.Object(); object; object = object->Parent())
    answers += object->Call(actionName);
  if (answers == 0)
    LogError("A clip calls {}, which nobody on or above {} has", actionName, sender.OwnerName());
}

SceneObject* DirectorAction::Receiver() const { return World::Current().FindNamed(receiverName); }

Animator* DirectorAction::ReceivingAnimator() const {
  const SceneObject* receiver = Receiver();
  return receiver ? receiver->FindInTree<Animator>() : nullptr;
}

}  // namespace qv
