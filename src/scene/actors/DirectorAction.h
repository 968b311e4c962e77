#pragma once

#include <string>

#include "core/ISoundManager.h"
#include "platform/animate/StateScript.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

// A cue in a state of an animator: with it one actor's clip sets off another actor, a script or a sound.
//
//   "scripts": [{"is": "DirectorAction", "onEvent": "OnExitState", "action": "SendMessageToParent",
//                "actionName": "OnWormAnimationEnded"}]
class DirectorAction : public StateScript {
 public:
  static void Describe(ClassDescription& is);

  enum class OnEvent { OnEnterState, OnExitState, OnNormalizedTime, OnDestroy };
  enum class DirectorActionType {
    None,
    SendAnimatorParameter,  // a trigger to the first animator in the receiver
    SendMessage,            // calls a method of the receiver
    AutoMessage = 4,        // calls a method of the animator's own object
    ResetTrigger,
    PlayAnim,  // begins a state of the receiver's own animator
    SendAnimatorFloat,
    SendAudioEvent,
    Send3DAudioEvent,       // from the receiver, or without one from the animator's own object
    SendMessageWithSender,  // the method is given the animator's object
    SendMessageToParent     // to the animator's object and all above it
  };

  void WhenEntered(Animator& animator, int layer) override;
  void EachUpdate(Animator& animator, int layer) override;
  void WhenLeft(Animator& animator, int layer) override;
  void WhenDestroyed() override;

  // Gives the cue now. Once the animator has ended there is none.
  void DoAction(Animator* animator) const;
  // Gives it so many times, each after the seconds; for -1 until the state is left.
  void DoDelayedAction(Animator& animator, float seconds, int loops);

  // ---- The cues by themselves; each passes over a receiver that is not there, and an empty name ----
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
  std::string receiverName;  // of an active object
  std::string actionName;    // the trigger, method, state or sound event
  EventOption actionOption = EventOption::PLAY;
  float floatValue = 0;
  // ---- For OnNormalizedTime ----
  float delay = 0;        // the part of the clip
  bool loopable = false;  // in every round
  // ---- For OnEnterState ----
  float delayOnEnter = 0;
  int loopsOnEnter = 1;

 private:
  Routine Repeat(Ref<Animator> animator, float seconds, int loops, int visit) const;

  bool delayedEventCalled = false;
  int endedVisits = 0;  // to its state
};

const EnumNames& NamesOf(DirectorAction::OnEvent);
const EnumNames& NamesOf(DirectorAction::DirectorActionType);

}  // namespace qv
