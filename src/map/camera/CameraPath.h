#pragma once

#include <vector>

#include "platform/animate/Path.h"
#include "platform/object/Component.h"

namespace qv {

// The rail on which a map's camera rides. A fraction is a part of its whole length, from 0 to 1.
class CameraPath : public Component {
 public:
  static void Describe(ClassDescription& is);

  float PathLength() const { return Rail().Length(); }
  vec3 GetPathPosition(float fraction) const;
  quat GetPathRotation(float fraction) const;
  float GetPathFOV(float) const { return fieldOfView; }

  // Where the last control point at or before this fraction stands in the world.
  vec3 GetControlPoint(float fraction) const;

  std::vector<vec3> points;  // in the object's own space
  vec3 angles{0, 0, 0};      // how the camera looks all the way: flat scenery stands square to it
  float fieldOfView = 50;

 private:
  const Path& Rail() const;

  mutable Path rail;
};

// Carries an object along the path on its own object.
class CameraPathAnimator : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Puts the object there, looking the path's way.
  void Seek(float fraction);

  // The fraction at which the object stands.
  float CurrentTime() const { return time; }

  Ref<CameraPath> cameraPath;
  Ref<SceneObject> animationObject;

 private:
  float time = 0;
};

}  // namespace qv
