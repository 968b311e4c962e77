/*
 * Runs one configured action when an animator state is entered, is left or reaches a point in its
 * clip, or when the script is destroyed. Each callback compares onEvent with its own moment and
 * passes the work to DoAction, directly or, on entry, through the Repeat routine. DoAction then
 * picks a static helper, which looks up a named receiver at that moment. The timing members carry
 * over between visits to the state, so WhenLeft and WhenEntered have to reset them.
 */
#include "scene/actors/DirectorAction.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/sound/SoundSource.h"
#include "scene/actors/Cues.h"

namespace qv {

namespace {

// Returns null if the cue is empty or the receiver doesn't exist.
SceneObject* ReceiverOf(const std::string& cue, const std::string& receiverName) {
  return cue.empty() ? nullptr : World::Current().FindNamed(receiverName);
}

}  // namespace

const EnumNames& NamesOf(DirectorAction::OnEvent) {
  static const EnumNames names{"OnEnterState", "OnExitState", "OnNormalizedTime", "OnDestroy"};
  return names;
}

const EnumNames& NamesOf(DirectorAction::DirectorActionType) {
  // The enum jumps from 2 to 4, so AutoMessage states its number. The names must stay in the order
  // of the enum.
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

// ---- Timing ----

void DirectorAction::WhenEntered(Animator& animator, int) {
  if (onEvent == OnEvent::OnEnterState) DoDelayedAction(animator, delayOnEnter, loopsOnEnter);
  // EachUpdate adds 1 to delay for each loop, so a new visit has to bring it back into the first
  // loop. For example, 2.4 becomes 2.4 - (3 - 1) = 0.4, and a whole number such as 3 becomes 1,
  // not 0.
  if (delay > 1) delay -= std::ceil(delay) - 1;
}

void DirectorAction::EachUpdate(Animator& animator, int layer) {
  if (onEvent != OnEvent::OnNormalizedTime) return;
  const float played = animator.NormalizedTime(layer);
  // The time keeps growing past 1 as the clip loops, so the next action is due one whole unit
  // later. With a delay of 0.4, the action runs at 0.4; once the time passes 1, delay becomes 1.4
  // and the flag is cleared, and the action runs again at 1.4.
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
  // A running Repeat compares this number with the one it was started with, and ends after its
  // next action once they differ.
  ++endedVisits;
}

void DirectorAction::WhenDestroyed() {
  // There is no animator to pass at this point, so actions that work on the animator's own object
  // do nothing here or log an error.
  if (onEvent == OnEvent::OnDestroy) DoAction(nullptr);
}

void DirectorAction::DoDelayedAction(Animator& animator, float seconds, int loops) {
  animator.Start(Repeat(animator, seconds, loops, endedVisits));
}

// If the state is left while an action is pending, the action is still performed.
Routine DirectorAction::Repeat(Ref<Animator> animator, float seconds, int loops, int visit) const {
  // The first action runs before any check, so 0 or 1 loops both give one action. With 3, the
  // count falls to 2 and then 1 after the first two actions, and the third ends the loop. A value
  // of -1 is never counted down.
  do {
    co_await Seconds(seconds);
    DoAction(animator.Get());
  } while (visit == endedVisits && (loops == -1 || (loops > 1 && --loops > 0)));
}

// ---- Actions ----

void DirectorAction::DoAction(Animator* animator) const {
  using Type = DirectorActionType;
  // Cases that return are finished, even if they had nothing to do; cases that break reach the
  // error message at the end. Without an animator, SendMessageToParent returns silently, whereas
  // AutoMessage and ResetTrigger are logged.
  switch (action) {
    case Type::SendAnimatorParameter:
      return SendTrigger(actionName, receiverName);
    case Type::SendAnimatorFloat:
      return SendFloat(actionName, receiverName, floatValue);
    case Type::PlayAnim:
      return PlayAnim(actionName, receiverName);
    case Type::SendMessage:
      return SendMessageTo(actionName, receiverName);
    case Type::SendMessageWithSender:
      return SendMessageWithSenderTo(actionName, receiverName, animator);
    case Type::SendMessageToParent:
      if (animator) SendMessageToParent(actionName, *animator);
      return;
    case Type::SendAudioEvent:
      return SendAudioEvent(actionName, actionOption);
    case Type::Send3DAudioEvent:
      // A named receiver takes precedence, so the animator is needed only if receiverName is
      // empty.
      if (!receiverName.empty()) return Send3DAudioEvent(actionName, receiverName, actionOption);
      if (!animator) return LogError("DO ACTION FAILED {}  to:{}", actionName, receiverName);
      return Send3DAudioEvent(actionName, *animator, actionOption);
    case Type::AutoMessage:
      if (animator) return AutoMessage(actionName, *animator);
      break;
    case Type::ResetTrigger:
      if (!animator) break;
      if (!actionName.empty()) animator->ResetTrigger(actionName);
      return;
    case Type::None:
      break;
  }
  LogError("No action defined for this animator");
}

void DirectorAction::SendTrigger(const std::string& trigger, const std::string& receiverName) {
  if (const SceneObject* receiver = ReceiverOf(trigger, receiverName))
    FireTrigger(receiver->FindInTree<Animator>(), trigger);
}

void DirectorAction::SendFloat(const std::string& parameter, const std::string& receiverName, float value) {
  if (const SceneObject* receiver = ReceiverOf(parameter, receiverName))
    SetParameter(receiver->FindInTree<Animator>(), parameter, value);
}

void DirectorAction::PlayAnim(const std::string& animation, const std::string& receiverName) {
  const SceneObject* receiver = ReceiverOf(animation, receiverName);
  if (Animator* animator = receiver ? receiver->Find<Animator>() : nullptr) animator->Play(animation);
}

void DirectorAction::SendMessage(const std::string& message, SceneObject* receiver) {
  SendMessageWithSender(message, receiver, nullptr);
}

void DirectorAction::SendMessageWithSender(const std::string& message, SceneObject* receiver,
                                           Animator* sender) {
  if (!receiver || message.empty()) return;
  CallArgument argument;
  // Without a sender, the argument keeps its default object, which lets SendMessage share this
  // code.
  if (sender) argument.object = sender->Object();
  if (receiver->Call(message, argument) == 0)
    LogError("A DirectorAction calls {}, but no component of {} has this method", message, receiver->name);
}

void DirectorAction::SendMessageTo(const std::string& message, const std::string& receiverName) {
  SendMessage(message, ReceiverOf(message, receiverName));
}

void DirectorAction::SendMessageWithSenderTo(const std::string& message, const std::string& receiverName,
                                             Animator* sender) {
  SendMessageWithSender(message, ReceiverOf(message, receiverName), sender);
}

void DirectorAction::AutoMessage(const std::string& message, Animator& animator) {
  SendMessage(message, &animator.Object());
}

void DirectorAction::SendMessageToParent(const std::string& message, Animator& sender) {
  if (message.empty()) return;
  // The climb doesn't stop at the first object that answers, so several ancestors can react to one
  // message. The error is logged only if the whole chain up to the root gave no answer.
  int answers = 0;
  for (SceneObject* object = &sender.Object(); object; object = object->Parent())
    answers += object->Call(message);
  if (answers == 0)
    LogError("A DirectorAction calls {}, but no component of {} or its parents has this method", message,
             sender.OwnerName());
}

void DirectorAction::SendAudioEvent(const std::string& eventName, EventOption option) {
  if (!eventName.empty()) AudioEventsBroadcaster::SendAudioEvent(eventName, option);
}

void DirectorAction::Send3DAudioEvent(const std::string& eventName, const std::string& receiverName,
                                      EventOption option) {
  SceneObject* receiver = ReceiverOf(eventName, receiverName);
  if (!receiver) return;
  // A SoundSource on the receiver itself is preferred; option is used only when there is none.
  if (auto* source = receiver->Find<SoundSource>())
    AudioEventsBroadcaster::Send3DAudioEvent(eventName, source);
  else
    AudioEventsBroadcaster::Send3DAudioEvent(eventName, receiver, option);
}

void DirectorAction::Send3DAudioEvent(const std::string& eventName, Animator& animator, EventOption option) {
  if (!eventName.empty()) AudioEventsBroadcaster::Send3DAudioEvent(eventName, &animator.Object(), option);
}

}  // namespace qv
