#pragma once

#include <vector>

#include "core/FSM.h"

namespace qv {

class BaseLayout;

// Moves the cameras of a layout from one position to the next, for example between the boards of a level.
class LayoutCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnCameraEndedMoving;

  void WhenCreated() override;
  void WhenStarted() override { InitializePosition(); }

  void Initialize(BaseLayout& layout);
  // Immediately moves back to the first position.
  void InitializePosition();
  // Moves on to the next position, even if the camera is still on its way to the current one.
  void MoveToNextPosition();

  vec3 GetCurrentTargetPosition() const;
  // Returns the square of the remaining distance.
  float GetCurrentDiffToTargetPosition() const;

  void ChangeStateToMoving() { fsm->ChangeState(&movingToNextStepState); }
  void ChangeStateToIdle() { fsm->ChangeState(&idleState); }

  Ref<SceneObject> movingTransform;  // the object to move; by default this component's object
  float movementSpeed = 1;           // units per second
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
