#pragma once

#include "characters/behaviours/AbstractBaseBehaviour.h"

namespace qv {

// An animation that plays before and after a character's action. The behaviour on the same object acts once
// the first part is over. The second part can start when the character has finished its turn.
class AbstractAnimationBehaviour : public Component {
 public:
  // Raised when the first part is over and the behaviour may act.
  Event<> OnAnimationActionDone;

  void WhenCreated() override { baseBehaviour = Object().Find<AbstractBaseBehaviour>(); }

  // Called once, before the behaviour receives the level's settings.
  virtual void InitComponent() {}
  // Called when the character's turn starts. Implementations must play the first part and then call
  // FinishAction.
  virtual void DoAnimationAction() = 0;
  virtual void FinishAction() { OnAnimationActionDone(); }
  // Called when the character has reported that its turn is over. Implementations can play the second part.
  virtual void DoActionAfterBehaviour() {}
  virtual void SetAnimatorTrigger(int) {}

  bool isDoingAction = false;

 protected:
  Ref<AbstractBaseBehaviour> baseBehaviour;
};

// Raises an event when a win or lose animation has ended, for code that waits for it.
class AbstractAnimationEvents : public Component {
 public:
  Event<> OnWinAnimationEnded;
  Event<> OnLoseAnimationEnded;
};

}  // namespace qv
