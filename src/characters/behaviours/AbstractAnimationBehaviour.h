#pragma once

#include "characters/behaviours/AbstractBaseBehaviour.h"

namespace qv {

// A scene that plays before the behaviour beside it acts, and goes on when the character is done.
class AbstractAnimationBehaviour : public Component {
 public:
  // The behaviour may act.
  Event<> OnAnimationActionDone;

  void WhenCreated() override { baseBehaviour = Object().Find<AbstractBaseBehaviour>(); }

  // Once, before the level's settings reach the behaviour.
  virtual void InitComponent() {}
  // The character's turn has come. The scene ends with FinishAction.
  virtual void DoAnimationAction() = 0;
  virtual void FinishAction() { OnAnimationActionDone(); }
  // The character has reported that it is done.
  virtual void DoActionAfterBehaviour() {}
  virtual void SetAnimatorTrigger(int) {}

  bool isDoingAction = false;

 protected:
  Ref<AbstractBaseBehaviour> baseBehaviour;
};

// For a scene whose ending others wait for.
class AbstractAnimationEvents : public Component {
 public:
  Event<> OnWinAnimationEnded;
  Event<> OnLoseAnimationEnded;
};

}  // namespace qv
