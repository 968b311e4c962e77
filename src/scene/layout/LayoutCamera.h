#pragma once

#include <vector>

#include "core/FSM.h"

namespace qv {

class BaseLayout;

// Carries a layout's cameras from one of their places to the next, as between the boards of a level.
class LayoutCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnCameraEndedMoving;

  void WhenCreated() override;
  void WhenStarted() override { InitializePosition(); }

  void Initialize(BaseLayout& layout);
  // Back to the first place, at once.
  void InitializePosition();
  // Asked for on the way, it heads for the place after that instead.
  void MoveToNextPosition();

  vec3 GetCurrentTargetPosition() const;
  // The square of the distance that is left.
  float GetCurrentDiffToTargetPosition() const;

  void ChangeStateToMoving() { fsm->ChangeState(&movingToNextStepState); }
  void ChangeStateToIdle() { fsm->ChangeState(&idleState); }

  Ref<SceneObject> movingTransform;  // its own object unless another is named
  float movementSpeed = 1;           // units a second
  std::vector<Ref<SceneObject>> positionReferences;

  Ref<BaseLayout> myBaseLayout;

 private:
  class IdleState : public FSM::FSMState {};
  class MovingToNextStepState : public FSM::FSMState {
   public:
    void EachFrame() override;
    void Exit(FSMState* nextState) override;
  };

  int currentPosition = 0;
  Ref<FSM> fsm;
  IdleState idleState;
  MovingToNextStepState movingToNextStepState;
};

}  // namespace qv
