/*
 * Turns, zooms or shakes the camera while the path camera behaviour is switched off. LookAt starts
 * both tweens towards the target at once and hands them to the LookBack routine, which waits,
 * stops them and animates back to the stored view. Each move disables the path behaviour with its
 * own component as the argument, and enables it with the same one at the end.
 */
#include "map/cinematics/CameraMoves.h"

#include "map/camera/MovePathCameraBehaviour.h"
#include "map/planet/MapController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

namespace {

MovePathCameraBehaviour& Mover() { return *MapController::Current()->moveCameraBehaviour; }

}  // namespace

void CameraLookAt::Describe(ClassDescription& is) {
  is.Named("CameraLookAt");
  is.Field("myCamera", &CameraLookAt::myCamera, is.FROM_OBJECT);
}

void CameraLookAt::LookAt(SceneObject& target, float zoom, float zoomInTime, float lookingTime,
                          float zoomOutTime) {
  // An overlapping call must not store the view, because the camera is already partly turned and
  // zoomed by then.
  if (looks++ == 0) {
    originalRotation = myCamera->Place().LocalAngles();
    originalFov = myCamera->fieldOfView;
  }
  Mover().DisablePathBehaviour(this);
  const Tween zooming = ChangeTo(*myCamera, &Camera::fieldOfView, zoom, zoomInTime).Ease(IN_OUT_CUBIC);
  const Tween turning = TurnToFace(myCamera, target.Place().Position(), zoomInTime).Ease(IN_OUT_CUBIC);
  Start(LookBack(zooming, turning, lookingTime, zoomOutTime));
}

Routine CameraLookAt::LookBack(Tween zooming, Tween turning, float lookingTime, float zoomOutTime) {
  co_await Seconds(lookingTime);
  // Stop the movement towards the target. It may take longer than the way back, and the camera would then
  // stay at the target.
  zooming.Kill();
  turning.Kill();
  ChangeTo(*myCamera, &Camera::fieldOfView, originalFov, zoomOutTime).Ease(IN_OUT_CUBIC);
  // The zoom back takes the same zoomOutTime, so waiting for the rotation covers both. The count
  // drops only afterwards, so a call during the way back still keeps the original view.
  co_await RotateLocalTo(myCamera, originalRotation, zoomOutTime).Ease(IN_OUT_CUBIC);
  --looks;
  Mover().EnablePathBehaviour(this);
}

void MapCameraShake::Describe(ClassDescription& is) { is.Named("MapCameraShake"); }

Routine MapCameraShake::ShakeOffPath(float shakeTime, float shakeAmount, int vibrato) {
  Mover().DisablePathBehaviour(this);
  // The qualifier is needed because the member function Shake hides the tween of the same name.
  co_await qv::Shake(Object(), shakeAmount, shakeTime, vibrato);
  Mover().EnablePathBehaviour(this);
}

}  // namespace qv
