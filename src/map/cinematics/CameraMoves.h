#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;

// Camera movements for cinematic scenes on a map. They disable MovePathCameraBehaviour while they are
// running.

// Turns the camera towards an object and zooms in, and then returns to the original view.
class CameraLookAt : public Component {
 public:
  static void Describe(ClassDescription& is);

  // lookingTime starts with the call, so it includes zoomInTime. If several calls overlap, the camera returns
  // to the view before the first one.
  void LookAt(SceneObject& target, float zoom, float zoomInTime, float lookingTime, float zoomOutTime);

  Ref<Camera> myCamera;

 private:
  Routine LookBack(Tween zooming, Tween turning, float lookingTime, float zoomOutTime);

  vec3 originalRotation{0, 0, 0};
  float originalFov = 0;
  int looks = 0;
};

// Shakes its object, which must be the parent of the camera.
class MapCameraShake : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Shake(float shakeTime, float shakeAmount, int vibrato) {
    Start(ShakeOffPath(shakeTime, shakeAmount, vibrato));
  }

 private:
  Routine ShakeOffPath(float shakeTime, float shakeAmount, int vibrato);
};

}  // namespace qv
