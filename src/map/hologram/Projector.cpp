/*
 * Places the projector's light effects and sets the speed of its beam. RobotsProjectorPoint finds
 * the lens of the current robot, or returns null if the hub, the robot or the lens is missing.
 * ProjectorFxController needs Initialize to supply its cameras and lens; from then on,
 * EachLateFrame moves the origin and the panels by itself.
 */
#include "map/hologram/Projector.h"

#include "map/hub/Brivo.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

SceneObject* RobotsProjectorPoint() {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  const Brivo* robot = hub ? hub->CurrentMemoryData().memoryBrivo.Get() : nullptr;
  return robot ? robot->projectorPoint.Get() : nullptr;
}

void ProjectorBeamController::Describe(ClassDescription& is) {
  is.Named("ProjectorBeamController");
  is.Field("myAnimator", &ProjectorBeamController::myAnimator, is.FROM_TREE);
  is.Field("speedCurve", &ProjectorBeamController::speedCurve);
  is.Field("maxDeltaSensibility", &ProjectorBeamController::maxDeltaSensibility);
  is.Field("maxAnimatorSpeed", &ProjectorBeamController::maxAnimatorSpeed);
  is.Field("lerpPower", &ProjectorBeamController::lerpPower);
}

void ProjectorBeamController::UpdateSpeed(float diff) {
  const float wanted = speedCurve.At(diff / maxDeltaSensibility) * maxAnimatorSpeed;
  // Moves part of the way in each frame: with a lerpPower of 5 and a frame of 0.1 seconds, a speed
  // of 1 goes halfway to a wanted 3, to 2. The limit of 1 prevents overshooting in long frames.
  myAnimator->speed = std::lerp(myAnimator->speed, wanted, std::min(lerpPower * Object().FrameTime(), 1.0f));
}

void ProjectorFxController::Describe(ClassDescription& is) {
  is.Named("ProjectorFxController");
  is.Field("projectorPanels", &ProjectorFxController::projectorPanels);
  is.Field("projectorOrigin", &ProjectorFxController::projectorOrigin);
  is.Field("planesZetaOffset", &ProjectorFxController::planesZetaOffset);
}

void ProjectorFxController::Initialize(Camera& seesLens, Camera& seesMap, SceneObject& followed,
                                       Ref<SceneObject> lens, float fillTime) {
  brivobayCamera = seesLens;
  mapCamera = seesMap;
  projectorFollowed = followed;
  // The robot's own lens takes precedence; the argument is only the fallback.
  brivoProjector = RobotsProjectorPoint() ? Ref<SceneObject>(RobotsProjectorPoint()) : lens;
  timeOfInitialFill = fillTime;
}

void ProjectorFxController::EachLateFrame() {
  constexpr float JUST_WITHIN_SIGHT = 0.9f;
  if (!mapCamera || !brivoProjector) return;
  if (currentFillTime < timeOfInitialFill) {
    currentFillTime += Object().FrameTime();
    // Follows the far plane only during the fill. Afterwards the depth stays fixed, even if the
    // far plane moves on.
    projectorZetaOffset = mapCamera->farthest * JUST_WITHIN_SIGHT;
  }
  const vec2 lensOnScreen = brivobayCamera->WorldToScreen(brivoProjector->Place().Position());
  // Puts the origin at the lens's position on the screen, but at the depth chosen above.
  projectorOrigin->Place().SetPosition(mapCamera->ScreenToWorld({lensOnScreen, projectorZetaOffset}));

  // A fill time of 0 counts as filled, without a division by zero. With an offset of 40, a quarter
  // of the time moves the panels by 10.
  const float filled = currentFillTime < timeOfInitialFill ? currentFillTime / timeOfInitialFill : 1;
  const vec2 panels = projectorPanels->Place().Position();
  projectorPanels->Place().SetPosition(
      {panels, projectorFollowed->Place().Position().z + planesZetaOffset * filled});
}

}  // namespace qv
