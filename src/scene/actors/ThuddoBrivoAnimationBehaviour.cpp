/*
 * Moves a robot between idling, walking and waiting outside the screen. It first heads for
 * parentReference; when a tile value incrementer starts, it stops, shows a charge effect and, if
 * it hasn't arrived, walks on after a pause. If it leaves the view in the moving state, it waits,
 * heads for the destination again and is placed beyond the screen's edge. Become changes the
 * animator's walk parameter together with the state.
 */
#include "scene/actors/ThuddoBrivoAnimationBehaviour.h"

#include "characters/creatures/TileValueIncrementerBehaviour.h"
#include "characters/director/AbstractActionController.h"
#include "core/log/Debug.h"
#include "core/objects/Hierarchy.h"
#include "engine/flow/BoardSpace.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "scene/layout/BaseLayout.h"
#include "scene/props/Looks.h"

namespace qv {

namespace {

constexpr float ROBOT_PAUSE = 2;          // seconds to wait while charging or outside the screen
constexpr float ROBOT_COMES_IN = -0.15f;  // where the robot re-enters, as a fraction of the screen's width

}  // namespace

void ThuddoBrivoAnimationBehaviour::Describe(ClassDescription& is) {
  using Self = ThuddoBrivoAnimationBehaviour;
  is.Named("ThuddoBrivoAnimationBehaviour");
  // These three are used below without a null check; the incrementer and the visibility
  // broadcaster may be missing.
  is.Needs({"myAnimator", "parentReference", "graphicReference"});
  is.Field("myAnimator", &Self::myAnimator);
  is.Field("walkTrigger", &Self::walkTrigger);
  is.Field("chargeTrigger", &Self::chargeTrigger);
  is.Field("walkSpeed", &Self::walkSpeed);
  is.Field("movementDirection", &Self::movementDirection);
  is.Field("visibilityBroadcaster", &Self::visibilityBroadcaster, ClassDescription::FROM_TREE);
  is.Field("tileValueIncrementer", &Self::tileValueIncrementer, ClassDescription::FROM_TREE);
  is.Field("parentReference", &Self::parentReference);
  is.Field("graphicReference", &Self::graphicReference);
  is.Field("chargeParticlesTemplate", &Self::chargeParticlesTemplate);
  is.Method("ChangeStateToMoving", &Self::ChangeStateToMoving);
}

void ThuddoBrivoAnimationBehaviour::WhenCreated() {
  fsm = FSM::CreateFSM(*this);
  fsm->AddFSMState({&idleState, &movingState, &movingToDestinationState, &outScreenState});
  TileValueIncrementerBehaviour::OnIncrementStart.Subscribe(
      this, [this](TileValueIncrementerBehaviour&) { HandleOnIncrementStart(); });
  VisibilityBroadcaster::OnVisibleChanged.Subscribe(
      this, [this](bool isVisible, VisibilityBroadcaster& sender) {
        // The check for movingState keeps a robot that is heading for its destination from being
        // sent out again, since it re-enters from a point beyond the edge.
        if (!isVisible && visibilityBroadcaster == &sender && fsm->GetCurrentState() == &movingState)
          ChangeStateToOutScreen();
      });
}

void ThuddoBrivoAnimationBehaviour::WhenStarted() { Start(WalkOnAfter(0)); }

void ThuddoBrivoAnimationBehaviour::State::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  Debug::Log(Format("[BQZ BRIVO] {} STATE", Title()));
}

void ThuddoBrivoAnimationBehaviour::Become(State& state, bool walks) {
  myAnimator->Set(walkTrigger, walks);
  fsm->ChangeState(&state);
}

void ThuddoBrivoAnimationBehaviour::DoAnimateStartWalking() { myAnimator->Set(walkTrigger, true); }

void ThuddoBrivoAnimationBehaviour::DoAnimateStopWalking() { myAnimator->Set(walkTrigger, false); }

// ---- Charging ----

void ThuddoBrivoAnimationBehaviour::HandleOnIncrementStart() {
  // Stops first, so that the robot doesn't walk while it charges. At the destination it then stays
  // idle; elsewhere it walks on after 2 seconds.
  ChangeStateToIdle();
  DoAnimateElectrify();
  if (!IsCloseToDestination()) Start(WalkOnAfter(ROBOT_PAUSE));
}

void ThuddoBrivoAnimationBehaviour::DoAnimateElectrify() {
  myAnimator->Trigger(chargeTrigger);
  ShowOnBoard(chargeParticlesTemplate, graphicReference->Place().Position());
}

// ---- Walking ----

Routine ThuddoBrivoAnimationBehaviour::WalkOnAfter(float seconds) {
  co_await Seconds(seconds);
  ChangeStateToMovingToDestination();
}

bool ThuddoBrivoAnimationBehaviour::IsCloseToDestination() const {
  return glm::distance(graphicReference->Place().Position(), parentReference->Place().Position()) < 0.1f;
}

void ThuddoBrivoAnimationBehaviour::UpdateMovement() {
  // movementDirection isn't normalized here, so its length scales the speed: a length of 2 with a
  // walkSpeed of 3 gives 6 units per second.
  WalkBy(movementDirection * walkSpeed * Object().FrameTime());
}

void ThuddoBrivoAnimationBehaviour::UpdateMovementToDestination() {
  if (IsCloseToDestination()) return ChangeStateToIdle();
  // The check above guarantees a distance of at least 0.1, so normalize never gets a zero vector.
  // With a step of 0.3 and 0.2 left to go, the robot moves 0.2.
  const vec3 way = parentReference->Place().Position() - graphicReference->Place().Position();
  // Don't overshoot the destination in a long frame.
  WalkBy(glm::normalize(way) * std::min(walkSpeed * Object().FrameTime(), glm::length(way)));
}

void ThuddoBrivoAnimationBehaviour::WalkBy(vec3 step) {
  CheckLockBehaviour();
  // Moves the animator's object, while the distance is measured from graphicReference, so the
  // graphic must move along with that object for the robot to arrive.
  myAnimator->Place().SetPosition(myAnimator->Place().Position() + step);
}

// Runs with each step, not once per walk, so both calls below are repeated while the robot moves.
void ThuddoBrivoAnimationBehaviour::CheckLockBehaviour() {
  if (!tileValueIncrementer || !tileValueIncrementer->actionController) return;
  tileValueIncrementer->actionController->Enable();
  tileValueIncrementer->UnlockUIPanel();
}

// ---- Leaving the screen ----

void ThuddoBrivoAnimationBehaviour::OutScreenState::Enter(const FSM::Parameters& parameters) {
  State::Enter(parameters);
  MyOwner().Start(MyOwner().WaitAndResetPosition(ROBOT_PAUSE));
}

Routine ThuddoBrivoAnimationBehaviour::WaitAndResetPosition(float waitTime) {
  // The change of state comes before the jump, so the robot is already heading for its destination
  // when it is placed outside the view.
  co_await WalkOnAfter(waitTime);
  ResetPosition();
}

void ThuddoBrivoAnimationBehaviour::ResetPosition() {
  const Camera* camera =
      QVGame::IsInstanceValid() ? QVGame::Instance()->worldMiddleGroundCamera.Get() : nullptr;
  if (!camera) return;
  const vec3 seen = camera->WorldToViewport(myAnimator->Place().Position());
  // Only the horizontal place on the screen changes; height and depth are kept. In a window 1000
  // pixels wide, the robot lands 150 pixels beyond the left edge.
  myAnimator->Place().SetPosition(camera->ViewportToWorld({ROBOT_COMES_IN, seen.y, seen.z}));
  // Draw the robot behind the board, because its path crosses the board in wide windows.
  SetLayerRecursively(myAnimator->Object(), BaseLayout::overrideLayer);
}

}  // namespace qv
