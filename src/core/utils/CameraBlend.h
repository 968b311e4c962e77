#pragma once

#include "platform/animate/Curve.h"
#include "platform/draw/Camera.h"

namespace qv {

// Moves a camera smoothly to the position of another one, for example when the player opens a planet in the
// hub. Can also keep a backup of the original camera.
class CameraBlend {
 public:
  Curve easeInOut{{{0, 0}, {1, 1, IN_OUT_QUAD}}};
  float smoothTime = 2;  // duration in seconds

  // Raised when the camera has arrived.
  inline static Event<> OnFinishedBlending;

  // Creates an inactive copy of the camera, unless there already is one. The copy is destroyed with its
  // scene.
  void CreateBackupIfNotExists(const Camera& fromCamera);
  Camera* GetBackup() const;

  // Starts a movement from the position of this camera.
  void InitBlending(const Camera& initialCamera);
  // Continues the movement; call it once per frame. Returns true when the camera has arrived.
  bool BlendCameraProperties(Camera& originalCamera, const Camera& finalCamera);

 private:
  Ref<Camera> cameraBackup;
  bool isBlending = false;
  float blendTime = 0;
  vec3 initialPosition{0, 0, 0};
  quat initialRotation{1, 0, 0, 0};
  float initialFov = 0;
};

// Converts a world position. The camera `to` shows the result at the same point on the screen where the
// camera `from` shows the original position.
inline vec3 MapBetweenCameras(vec3 position, const Camera& from, const Camera& to) {
  return to.ScreenToWorld(from.WorldToScreen(position));
}

}  // namespace qv
