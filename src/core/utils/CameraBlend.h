#pragma once

#include "platform/animate/Curve.h"
#include "platform/draw/Camera.h"

namespace qv {

// Flies a camera to where another one stands, as the hub does on the way to a planet, and remembers where it
// stood before.
class CameraBlend {
 public:
  Curve easeInOut{{{0, 0}, {1, 1, IN_OUT_QUAD}}};
  float smoothTime = 2;  // seconds that a flight takes

  // The camera has arrived.
  inline static Event<> OnFinishedBlending;

  // Keeps a hidden copy of the camera at its place, unless there is one already. It ends with its scene.
  void CreateBackupIfNotExists(const Camera& fromCamera);
  Camera* GetBackup() const;

  // Begins a flight from where this camera stands.
  void InitBlending(const Camera& initialCamera);
  // Goes on with it, once a frame; true when the camera has arrived.
  bool BlendCameraProperties(Camera& originalCamera, const Camera& finalCamera);

 private:
  Ref<Camera> cameraBackup;
  bool isBlending = false;
  float blendTime = 0;
  vec3 initialPosition{0, 0, 0};
  quat initialRotation{1, 0, 0, 0};
  float initialFov = 0;
};

// Where a camera must see a place so that it appears at the point of the screen where another one sees it.
inline vec3 MapBetweenCameras(vec3 position, const Camera& from, const Camera& to) {
  return to.ScreenToWorld(from.WorldToScreen(position));
}

}  // namespace qv
