#pragma once

#include "core/FSM.h"

namespace qv {

class Animator;
class TileValueIncrementerBehaviour;
class VisibilityBroadcaster;

// Moves the robot that increases the values of tiles. The robot rolls to its destination, and stops to charge
// whenever an increase starts. After ChangeStateToMoving, it leaves the screen and comes back from the left,
// behind the board. The level never waits for the robot.
class ThuddoBrivoAnimationBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override;

  void ChangeStateToIdle() { Become(idleState, false); }
  void ChangeStateToMoving() { Become(movingState, true); }
  void ChangeStateToMovingToDestination() { Become(movingToDestinationState, true); }
  void ChangeStateToOutScreen() { Become(outScreenState, false); }

  void DoAnimateStartWalking();
  void DoAnimateStopWalking();
  void DoAnimateElectrify();
  bool IsCloseToDestination() const;

  Ref<Animator> myAnimator;  // the animator's object is the one that moves
  std::string walkTrigger = "Walk";
  std::string chargeTrigger = "Electrify";
  float walkSpeed = 1;  // units per second
  vec3 movementDirection{1, 0, 0};
  Ref<VisibilityBroadcaster> visibilityBroadcaster;
  Ref<TileValueIncrementerBehaviour> tileValueIncrementer;
  Ref<SceneObject> parentReference;   // the robot's destination
  Ref<SceneObject> graphicReference;  // the point of the robot that should reach the destination
  Ref<SceneObject> chargeParticlesTemplate;

 private:
  struct State : FSM::FSMState {
    void Enter(const FSM::Parameters& parameters) override;
    virtual const char* Title() const = 0;
    ThuddoBrivoAnimationBehaviour& MyOwner() const {
      return static_cast<ThuddoBrivoAnimationBehaviour&>(*owner);
    }
  };
  struct IdleState : State {
    const char* Title() const override { return "IDLE"; }
  };
  struct MovingState : State {
    const char* Title() const override { return "MOVE"; }
    void EachFrame() override { MyOwner().UpdateMovement(); }
  };
  struct MovingToDestinationState : State {
    const char* Title() const override { return "MOVE TO DESTINATION"; }
    void EachFrame() override { MyOwner().UpdateMovementToDestination(); }
  };
  struct OutScreenState : State {
    const char* Title() const override { return "OUT"; }
    void Enter(const FSM::Parameters& parameters) override;
  };

  void Become(State& state, bool walks);
  void HandleOnIncrementStart();
  void UpdateMovement();
  void UpdateMovementToDestination();
  void WalkBy(vec3 step);
  void CheckLockBehaviour();
  Routine WalkOnAfter(float seconds);
  Routine WaitAndResetPosition(float waitTime);
  void ResetPosition();

  Ref<FSM> fsm;
  IdleState idleState;
  MovingState movingState;
  MovingToDestinationState movingToDestinationState;
  OutScreenState outScreenState;
};

}  // namespace qv
