#pragma once

#include "platform/base/Math.h"

namespace qv {

class InterfaceRect;
class SceneObject;

// The position, rotation and scale of an object. All angles are in degrees. An interface object is positioned
// by its InterfaceRect instead, which determines the local position.
class Transform {
 public:
  explicit Transform(SceneObject& object) : object(object) {}
  Transform(const Transform&) = delete;
  Transform& operator=(const Transform&) = delete;

  // Relative to the parent.
  vec3 LocalPosition() const;
  quat LocalRotation() const { return localRotation; }
  vec3 LocalAngles() const { return ToEuler(localRotation); }
  vec3 LocalScale() const { return localScale; }
  void SetLocalPosition(vec3 position);
  void SetLocalRotation(quat rotation);
  void SetLocalAngles(vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
  void SetLocalScale(vec3 scale);

  // In world space.
  vec3 Position() const { return vec3(Matrix()[3]); }
  quat Rotation() const;
  vec3 Angles() const { return ToEuler(Rotation()); }
  vec3 Scale() const;
  void SetPosition(vec3 position);
  void SetRotation(quat rotation);
  void SetAngles(vec3 degrees) { SetRotation(FromEuler(degrees)); }

  // Rotates the object so that its +z axis points at this position in world space.
  void LookAt(vec3 place);

  // The local-to-world matrix, and conversions of points in both directions.
  const mat4& Matrix() const;
  vec3 ToWorld(vec3 localPoint) const { return vec3(Matrix() * vec4(localPoint, 1)); }
  vec3 ToLocal(vec3 worldPoint) const;

  // The object's own axes in world space.
  vec3 Right() const { return Rotation() * vec3(1, 0, 0); }
  vec3 Up() const { return Rotation() * vec3(0, 1, 0); }
  vec3 Forward() const { return Rotation() * vec3(0, 0, 1); }

  // Changes whenever the object or an ancestor moves, so that callers can cache what they derive from the
  // transform.
  unsigned Version() const { return version; }

  // Invalidates the cached matrices of this object and its descendants.
  void MarkMoved();

  void CopyFrom(const Transform& other);

 private:
  const Transform* Parent() const;

  SceneObject& object;
  vec3 localPosition{0, 0, 0};
  quat localRotation{1, 0, 0, 0};
  vec3 localScale{1, 1, 1};
  mutable mat4 matrix{1};
  mutable bool stale = true;
  unsigned version = 0;
};

}  // namespace qv
