#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;

// The two things that a scene can do with the map's camera. Each takes it off its path for as long as it
// lasts.

// Turns the camera to something and zooms in, and then back.
class CameraLookAt : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The looking time counts from now. Looks that overlap all return to the view before the first.
  void LookAt(SceneObject& target, float zoom, float zoomInTime, float lookingTime, float zoomOutTime);

  Ref<Camera> myCamera;

 private:
  Routine LookBack(Tween zooming, Tween turning, float lookingTime, float zoomOutTime);

  vec3 originalRotation{0, 0, 0};
  float originalFov = 0;
  int looks = 0;
};

// Shakes its object, which carries the camera.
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
