/*
 * Turns drags, wheel turns and requests by the game into steps along the camera path. Input
 * handlers either move the camera directly or leave inertia and wheel distance behind, which
 * EachFrame uses up while no finger drags. These steps go through MoveBy, which updates
 * T_CurrentDistance and lets the animator place the camera. The flag isAutoMoving is shared: input
 * clears it, and the running AutoMove routine then stops. InitComponent has to find the path
 * before the camera can follow any of this.
 */
#include "map/camera/MovePathCameraBehaviour.h"

#include "data/config/DataConf.h"
#include "map/camera/CameraPath.h"
#include "map/camera/RubberBand.h"
#include "map/planet/MapController.h"
#include "map/planet/MapInput.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Touch.h"
#include "platform/touch/Wheel.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

namespace {

float DistanceOfLevel(int level) {
  return DataConf::active.progression.GetNodeDistance(MapController::Current()->Chapter(),
                                                      std::max(level, 0));
}

bool IsOnMissions(const SceneObject* object) { return object && object->FindInParents<MissionContainer>(); }

}  // namespace

const EnumNames& NamesOf(MovePathCameraBehaviour::AxisType) {
  static const EnumNames names{"X", "Y", "Z"};
  return names;
}

void MovePathCameraBehaviour::Describe(ClassDescription& is) {
  using Mover = MovePathCameraBehaviour;
  is.Named("MovePathCameraBehaviour");
  is.Field("rig", &Mover::rig);
  is.Field("isEnable", &Mover::isEnable);
  is.Field("isTranslation", &Mover::isTranslation);
  is.Field("inverseTranslation", &Mover::inverseTranslation);
  is.Field("AxisTranslation", &Mover::AxisTranslation);
  is.Field("T_sensibility", &Mover::T_sensibility);
  is.Field("T_sensibilityBorders", &Mover::T_sensibilityBorders);
  is.Field("T_springBackSpeed", &Mover::T_springBackSpeed);
  is.Field("T_maxDistance", &Mover::T_maxDistance);
  is.Field("T_inertiaDamp", &Mover::T_inertiaDamp);
  is.Field("T_CurrentDistance", &Mover::T_CurrentDistance);
  is.Field("wheelStep", &Mover::wheelStep);
}

void MovePathCameraBehaviour::InitComponent() {
  // Replaces the field's default, so the lower limit is the start of the path.
  T_MinDistance = 0;
  pathAnimator = Object().Root().FindInTree<CameraPathAnimator>();
  if (!pathAnimator)
    return LogError("The map {} has no path for its camera", MapController::Current()->Chapter());
  pathAnimator->animationObject = rig ? *rig : MapController::Current()->cameraMap->Object();
  Seek();
}

void MovePathCameraBehaviour::WhenEnabled() {
  // Subscriptions belong to this owner, so resetting it in WhenDisabled ends them together.
  Owner* own = &listener.emplace();
  TobrinInputManager& input = *TobrinInputManager::Instance();
  input.FingerDown.Subscribe(own, std::bind_front(&MovePathCameraBehaviour::HandleFingerDown, this));
  input.FingerMove.Subscribe(own, std::bind_front(&MovePathCameraBehaviour::HandleFingerMove, this));
  input.FingerStationary.Subscribe(own,
                                   std::bind_front(&MovePathCameraBehaviour::HandleFingerStationary, this));
  GetWorld().Get<Wheel>().onTurned.Subscribe(own,
                                             std::bind_front(&MovePathCameraBehaviour::HandleWheel, this));
}

void MovePathCameraBehaviour::WhenDisabled() {
  listener.reset();
  draggingFinger.reset();
  // Leftover movement is dropped, so the camera doesn't glide on when the component is enabled
  // again.
  T_inertia = wheelDistance = diffTime = 0;
}

void MovePathCameraBehaviour::DisablePathBehaviour(const void*) {
  // Counts the locks: after two calls, the component stays disabled until the second
  // EnablePathBehaviour.
  ++pathDisableLock;
  SetEnabled(false);
}

void MovePathCameraBehaviour::EnablePathBehaviour(const void*) {
  // Never falls below 0, so a surplus call can't cancel out a later lock.
  pathDisableLock = std::max(pathDisableLock - 1, 0);
  if (pathDisableLock == 0) SetEnabled(true);
}

// ---- Distance ----

float MovePathCameraBehaviour::Clamped(float distance) const {
  // Limits the distance to the path itself, not to T_maxDistance, which the camera may pass while
  // the rubber band gives way.
  return pathAnimator ? std::clamp(distance, 0.0f, pathAnimator->cameraPath->PathLength()) : distance;
}

float MovePathCameraBehaviour::Fraction() const {
  const float length = pathAnimator->cameraPath->PathLength();
  return length > 0 ? T_CurrentDistance / length : 0;
}

void MovePathCameraBehaviour::Seek() {
  if (pathAnimator) pathAnimator->Seek(Fraction());
}

vec3 MovePathCameraBehaviour::MoveBy(float step) {
  T_CurrentDistance = Clamped(T_CurrentDistance + step);
  Seek();
  vec3 along(0);
  // The axis doubles as the vector's index: X is 0, Y is 1 and Z is 2. The vector holds the
  // requested step, even if the end of the path cut it short.
  along[static_cast<int>(AxisTranslation)] = step;
  return along;
}

vec3 MovePathCameraBehaviour::StartTouching(float delta) {
  // With the default settings, dragging over a tenth of the screen offers a step of 2.5 within the
  // limits and 0.125 beyond them.
  const float step = RubberBand{T_MinDistance, T_maxDistance}.Pull(T_CurrentDistance, delta * T_sensibility,
                                                                   delta * T_sensibilityBorders);
  // The last step that wasn't zero is kept as the inertia for the frames after the finger is
  // lifted.
  if (step != 0) T_inertia = step;
  return MoveBy(step);
}

vec3 MovePathCameraBehaviour::EndTouching() {
  constexpr float WHEELS_PACE = 12;  // rate at which the remaining distance is covered, per second
  // In a frame of 1/60 second, a fifth of the remainder is covered: of 4 units, 0.8 now and 3.2
  // later. The cap of 1 keeps a frame longer than 1/12 second from turning further than what
  // remains.
  const float seconds = Object().FrameTime(), turned = wheelDistance * std::min(seconds * WHEELS_PACE, 1.0f);
  wheelDistance -= turned;
  const float step =
      turned + RubberBand{T_MinDistance, T_maxDistance}.Release(T_CurrentDistance, T_inertia, T_sensibility,
                                                                T_springBackSpeed, T_inertiaDamp, seconds);
  // Don't overshoot the limit when springing back in a long frame.
  return MoveBy(T_CurrentDistance > T_maxDistance ? std::max(step, T_maxDistance - T_CurrentDistance) : step);
}

void MovePathCameraBehaviour::EachFrame() {
  if (!pathAnimator) return;
  // While a finger drags, the handlers move the camera, and inertia must not add to that.
  if (!IsDragging()) EndTouching();
  const float time = pathAnimator->CurrentTime(), seconds = Object().FrameTime();
  // The first frame has no earlier position to compare with, so its speed is 0. Moving from 0.50
  // to 0.51 in 0.02 seconds gives 0.5.
  diffTime = lastTime && seconds > 0 ? (time - *lastTime) / seconds : 0;
  lastTime = time;
}

// ---- Movement by the player ----

void MovePathCameraBehaviour::HandleFingerDown(const FingerRecord& finger) {
  if (!isEnable || IsOnMissions(finger->object.Get())) return;
  isAutoMoving = false;
  // Without a previous position, the next event only records where the finger is, so the camera
  // doesn't jump by the distance from an earlier drag.
  lastPosition.reset();
  T_inertia = wheelDistance = 0;
  draggingFinger = finger;
}

void MovePathCameraBehaviour::HandleFingerMove(const FingerRecord& finger) {
  if (!isEnable) T_inertia = 0;  // no inertia after a drag that was interrupted by a lock
  if (!isEnable || finger != draggingFinger) return;
  FingerTouching(finger->position);
  OnMovingStarting();
}

void MovePathCameraBehaviour::HandleFingerStationary(const FingerRecord& finger) {
  if (!isEnable || finger != draggingFinger) return;
  FingerTouching(finger->position);
  // A finger that rests before it is lifted leaves the camera where it is, without a glide.
  T_inertia = 0;
}

void MovePathCameraBehaviour::FingerTouching(vec2 position) {
  isAutoMoving = false;
  if (lastPosition && isTranslation) {
    // The sign is positive when y decreases. Dividing by the height makes the drag independent of
    // the resolution: 108 of 1080 pixels count as 0.1.
    const float pixels = (lastPosition->y - position.y) * (inverseTranslation ? -1.0f : 1.0f);
    StartTouching(pixels / static_cast<float>(Screen::Main().Size().y));
  }
  lastPosition = position;
}

void MovePathCameraBehaviour::HandleWheel(float notches) {
  const Touch& touch = GetWorld().Get<Touch>();
  if (!isEnable || !isTranslation || IsDragging() || !TobrinInputManager::Instance()->AreTouchesEnabled() ||
      IsOnMissions(touch.ObjectAt(touch.PointerPosition())))
    return;
  isAutoMoving = false;
  T_inertia = 0;
  // Limits the total still to be covered, not just this turn: at distance 28 with a maximum of 30,
  // a notch of 4 leaves only 2. Beyond the maximum the upper bound is 0, so the wheel can't push
  // the camera further out.
  wheelDistance = std::clamp(wheelDistance + notches * wheelStep, T_MinDistance - T_CurrentDistance,
                             std::max(T_maxDistance - T_CurrentDistance, 0.0f));
  OnMovingStarting();
}

// ---- Movement by the game ----

void MovePathCameraBehaviour::StartAutoMove(float destination, float movingTime) {
  initialDistance = T_CurrentDistance;
  currentTime = 0;
  T_inertia = wheelDistance = 0;
  isAutoMoving = true;
  Start(AutoMove(destination, movingTime));
}

void MovePathCameraBehaviour::StartAutoMove(int level, float movingTime, bool speedInsteadOfTime) {
  const float destination = DistanceOfLevel(level), way = destination - T_CurrentDistance;
  // Moving forward by 10 at a speed of 5 takes 2 seconds. If the camera is already there, the time
  // is 0 and AutoMove finishes without waiting a frame.
  StartAutoMove(destination, speedInsteadOfTime ? way / movingTime : way != 0 ? movingTime : 0);
}

Routine MovePathCameraBehaviour::AutoMove(float destination, float movingTime) {
  while (currentTime < movingTime && isAutoMoving) {
    // The interpolation gives an absolute distance, which is turned into a step for MoveBy. From
    // 10 to 20, a quarter of the time gives 12.5.
    MoveBy(std::lerp(initialDistance, destination, currentTime / movingTime) - T_CurrentDistance);
    currentTime += Object().FrameTime();
    co_await NextFrame();
  }
  // Lands exactly on the destination, because the loop ends before the fraction reaches 1. After
  // an interruption the camera stays where the player has taken it.
  if (isAutoMoving) MoveBy(destination - T_CurrentDistance);
  // Raised after an interruption too, so that a step such as MoveMap, which waits for this event,
  // isn't left waiting.
  OnAutoMovingEnded(!isAutoMoving);
}

void MovePathCameraBehaviour::SetCameraAtLevel(int level) {
  T_CurrentDistance = DistanceOfLevel(level);
  Seek();
}

void MovePathCameraBehaviour::SetMaxDistance(int level) {
  // Converts the number to an index from 0. DistanceOfLevel treats negative indices as 0, so level
  // 0 gives the first node.
  T_maxDistance = std::max(T_maxDistance, DistanceOfLevel(level - 1));
}

}  // namespace qv
