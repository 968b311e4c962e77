#pragma once

#include <vector>

#include "platform/animate/Path.h"
#include "platform/object/Component.h"

namespace qv {

// The path along which a map's camera moves. Positions on the path are fractions of its length, from 0 to 1.
class CameraPath : public Component {
 public:
  static void Describe(ClassDescription& is);

  float PathLength() const { return Rail().Length(); }
  vec3 GetPathPosition(float fraction) const;
  quat GetPathRotation(float fraction) const;
  float GetPathFOV(float) const { return fieldOfView; }

  // Returns the world position of a control point. The fraction refers to the list of points, not to the
  // length of the path: 0 selects the first point and 1 the last.
  vec3 GetControlPoint(float fraction) const;

  std::vector<vec3> points;  // in local space
  vec3 angles{0, 0, 0};      // the camera's rotation, in degrees; the same everywhere on the path
  float fieldOfView = 50;

 private:
  const Path& Rail() const;

  mutable Path rail;
};

// Moves an object along the CameraPath on the same object as this component.
class CameraPathAnimator : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Sets the object's position and rotation to those of the path at this fraction.
  void Seek(float fraction);

  // Returns the object's position, as a fraction of the path.
  float CurrentTime() const { return time; }

  Ref<CameraPath> cameraPath;
  Ref<SceneObject> animationObject;

 private:
  float time = 0;
};

}  // namespace qv
