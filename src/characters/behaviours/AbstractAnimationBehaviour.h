#pragma once

#include "characters/behaviours/AbstractBaseBehaviour.h"

namespace qv {

// An animation that plays when the character's turn starts. The behaviour on the same object acts once it is
// over, and the animation may continue when the character is done.
class AbstractAnimationBehaviour : public Component {
 public:
  // Raised when the animation is over and the behaviour may act.
  Event<> OnAnimationActionDone;

  void WhenCreated() override { baseBehaviour = Object().Find<AbstractBaseBehaviour>(); }

  // Called once, before the behaviour receives the level's settings.
  virtual void InitComponent() {}
  // Called when the character's turn starts. Implementations must call FinishAction once the animation is
  // over.
  virtual void DoAnimationAction() = 0;
  virtual void FinishAction() { OnAnimationActionDone(); }
  // Called when the character has reported that it is done.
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
