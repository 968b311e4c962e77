/*
 * Interpolates a camera's position, rotation and field of view between start values stored by
 * InitBlending and the final camera, which is read again on each call and may therefore move.
 * InitBlending has to run before BlendCameraProperties, which advances the time itself. The backup
 * is independent of this movement.
 */
#include "core/utils/CameraBlend.h"

#include "platform/object/World.h"

namespace qv {

namespace {

// Copies the camera's settings, except for its position and projection type.
void CopyCameraProperties(const Camera& from, Camera& to) {
  to.fixedAspect = from.fixedAspect;
  to.clearColor = from.clearColor;
  to.clears = from.clears;
  to.layers = from.layers;
  to.depth = from.depth;
  to.farthest = from.farthest;
  to.nearest = from.nearest;
  to.fieldOfView = from.fieldOfView;
}

}  // namespace

void CameraBlend::CreateBackupIfNotExists(const Camera& fromCamera) {
  if (cameraBackup) return;
  SceneObject& original = fromCamera.Object();
  SceneObject& backup = fromCamera.GetWorld().NewObject("Camera Backup", original.Parent());
  // Deactivated before the camera is added, so that the copy does not draw alongside the original.
  backup.SetActive(false);
  // Local values are enough, because both objects have the same parent.
  backup.Place().SetLocalPosition(original.Place().LocalPosition());
  backup.Place().SetLocalRotation(original.Place().LocalRotation());
  cameraBackup = backup.Add<Camera>();
  CopyCameraProperties(fromCamera, *cameraBackup);
}

Camera* CameraBlend::GetBackup() const {
  // A missing backup is only logged, so callers must check the result.
  if (!cameraBackup) LogError("No backup camera to load from");
  return cameraBackup.Get();
}

void CameraBlend::InitBlending(const Camera& initialCamera) {
  isBlending = true;
  blendTime = 0;
  initialPosition = initialCamera.Place().Position();
  initialRotation = initialCamera.Place().Rotation();
  initialFov = initialCamera.fieldOfView;
}

bool CameraBlend::BlendCameraProperties(Camera& originalCamera, const Camera& finalCamera) {
  if (!isBlending) {
    LogError("You must initialize the blending first");
    return false;
  }
  // Tested before the time advances, so the last step uses exactly 1. With a smoothTime of 2 and
  // frames of 0.5 seconds, the fifth call arrives. A smoothTime of 0 arrives at once and never
  // reaches the division.
  bool hasArrived = blendTime >= smoothTime;
  float fraction = hasArrived ? 1 : glm::clamp(easeInOut.At(blendTime / smoothTime), 0.0f, 1.0f);
  originalCamera.Place().SetPosition(glm::mix(initialPosition, finalCamera.Place().Position(), fraction));
  originalCamera.Place().SetRotation(glm::slerp(initialRotation, finalCamera.Place().Rotation(), fraction));
  originalCamera.fieldOfView = glm::mix(initialFov, finalCamera.fieldOfView, fraction);
  if (!hasArrived) {
    blendTime += originalCamera.GetWorld().clock.frameTime;
    return false;
  }
  blendTime = 0;
  OnFinishedBlending();
  return true;
}

}  // namespace qv
