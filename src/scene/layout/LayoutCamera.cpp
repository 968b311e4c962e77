/*
 * Moves an object along a list of reference positions, one step per request. MoveToNextPosition
 * advances the index and switches a small state machine to its moving state, whose EachFrame
 * covers the distance and then returns to idle. Leaving that state raises OnCameraEndedMoving,
 * which is static and so shared by the layout cameras.
 */
#include "scene/layout/LayoutCamera.h"

#include "platform/describe/Describe.h"
#include "scene/layout/BaseLayout.h"

namespace qv {

void LayoutCamera::Describe(ClassDescription& is) {
  is.Named("LayoutCamera");
  is.Field("movingTransform", &LayoutCamera::movingTransform);
  is.Field("movementSpeed", &LayoutCamera::movementSpeed);
  is.Field("positionReferences", &LayoutCamera::positionReferences);
  is.Method("MoveToNextPosition", &LayoutCamera::MoveToNextPosition);
}

void LayoutCamera::WhenCreated() {
  if (!movingTransform) movingTransform = Object();
  fsm = FSM::CreateFSM(*this);
  fsm->fsmName = "LayoutCamera FSM";
  fsm->AddFSMState({&idleState, &movingToNextStepState});
  idleState.initialState = true;
}

void LayoutCamera::Initialize(BaseLayout& layout) { myBaseLayout = layout; }

void LayoutCamera::InitializePosition() {
  currentPosition = 0;
  movingTransform->Place().SetPosition(GetCurrentTargetPosition());
}

// With three references the index goes from 0 to 2, and a further call is refused. A refused call
// doesn't enter the moving state, so it doesn't lead to OnCameraEndedMoving.
void LayoutCamera::MoveToNextPosition() {
  if (currentPosition + 1 >= std::ssize(positionReferences))
    return LogError("No me muevo. Ya estoy en la ultima posicion de camara!!");
  ++currentPosition;
  ChangeStateToMoving();
}

// Without references the object's own position is the target, so it stays where it is.
vec3 LayoutCamera::GetCurrentTargetPosition() const {
  if (positionReferences.empty()) return movingTransform->Place().Position();
  return positionReferences[static_cast<std::size_t>(currentPosition)]->Place().Position();
}

float LayoutCamera::GetCurrentDiffToTargetPosition() const {
  const vec3 way = GetCurrentTargetPosition() - movingTransform->Place().Position();
  return glm::dot(way, way);
}

void LayoutCamera::MovingToNextStepState::EachFrame() {
  // Compared with a squared distance, so the object snaps to the target from about 0.14 units
  // away.
  constexpr float CLOSE_ENOUGH = 0.02f;
  auto& camera = static_cast<LayoutCamera&>(*owner);
  Transform& moved = camera.movingTransform->Place();
  const vec3 target = camera.GetCurrentTargetPosition(), way = target - moved.Position();
  const float step = camera.movementSpeed * camera.Object().FrameTime();
  // Don't overshoot the target in a long frame.
  moved.SetPosition(step < glm::length(way) ? moved.Position() + glm::normalize(way) * step : target);
  if (camera.GetCurrentDiffToTargetPosition() >= CLOSE_ENOUGH) return;
  moved.SetPosition(target);
  camera.ChangeStateToIdle();
}

void LayoutCamera::MovingToNextStepState::Exit(FSMState* nextState) {
  FSMState::Exit(nextState);
  OnCameraEndedMoving();
}

}  // namespace qv
