#pragma once

#include <string>

#include "core/ISoundManager.h"
#include "platform/animate/StateScript.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

// A script for an animator state. Lets the animation of one actor control another actor, call a method or
// play a sound.
//
//   "scripts": [{"is": "DirectorAction", "onEvent": "OnExitState", "action": "SendMessageToParent",
//                "actionName": "OnWormAnimationEnded"}]
class DirectorAction : public StateScript {
 public:
  static void Describe(ClassDescription& is);

  enum class OnEvent { OnEnterState, OnExitState, OnNormalizedTime, OnDestroy };
  enum class DirectorActionType {
    None,
    SendAnimatorParameter,  // fires a trigger of the first animator on or below the receiver
    SendMessage,            // calls a method of the receiver
    AutoMessage = 4,        // calls a method of the animator's own object
    ResetTrigger,
    PlayAnim,  // plays a state of the animator on the receiver itself
    SendAnimatorFloat,
    SendAudioEvent,
    Send3DAudioEvent,       // at the receiver, or at the animator's object if receiverName is empty
    SendMessageWithSender,  // like SendMessage, but passes the animator's object as an argument
    SendMessageToParent     // calls a method of the animator's object and all its ancestors
  };

  void WhenEntered(Animator& animator, int layer) override;
  void EachUpdate(Animator& animator, int layer) override;
  void WhenLeft(Animator& animator, int layer) override;
  void WhenDestroyed() override;

  // Performs the action. `animator` is null if it has already been destroyed.
  void DoAction(Animator* animator) const;
  // Performs the action `loops` times, waiting for the given seconds before each. Stops when the state is
  // left. If `loops` is -1, repeats the action until then.
  void DoDelayedAction(Animator& animator, float seconds, int loops);

  // ---- Single actions; they do nothing if the receiver doesn't exist or the name is empty ----
  static void SendTrigger(const std::string& trigger, const std::string& receiverName);
  static void SendFloat(const std::string& parameter, const std::string& receiverName, float value);
  static void PlayAnim(const std::string& animation, const std::string& receiverName);
  static void SendMessage(const std::string& message, SceneObject* receiver);
  static void SendMessageWithSender(const std::string& message, SceneObject* receiver, Animator* sender);
  static void SendMessageTo(const std::string& message, const std::string& receiverName);
  static void SendMessageWithSenderTo(const std::string& message, const std::string& receiverName,
                                      Animator* sender);
  static void AutoMessage(const std::string& message, Animator& animator);
  static void SendMessageToParent(const std::string& message, Animator& sender);
  static void SendAudioEvent(const std::string& eventName, EventOption option);
  static void Send3DAudioEvent(const std::string& eventName, const std::string& receiverName,
                               EventOption option);
  static void Send3DAudioEvent(const std::string& eventName, Animator& animator, EventOption option);

  OnEvent onEvent = OnEvent::OnEnterState;
  DirectorActionType action = DirectorActionType::None;
  std::string receiverName;  // name of an active object
  std::string actionName;    // name of the trigger, method, state or audio event
  EventOption actionOption = EventOption::PLAY;
  float floatValue = 0;
  // ---- Only for OnNormalizedTime ----
  float delay = 0;        // time of the action, as a fraction of the clip's length
  bool loopable = false;  // repeat the action each time the clip loops
  // ---- Only for OnEnterState ----
  float delayOnEnter = 0;
  int loopsOnEnter = 1;

 private:
  Routine Repeat(Ref<Animator> animator, float seconds, int loops, int visit) const;

  bool delayedEventCalled = false;
  int endedVisits = 0;  // number of times that the state has been left
};

const EnumNames& NamesOf(DirectorAction::OnEvent);
const EnumNames& NamesOf(DirectorAction::DirectorActionType);

}  // namespace qv
