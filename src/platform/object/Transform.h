#pragma once

#include "platform/base/Math.h"

namespace qv {

class InterfaceRect;
class SceneObject;

// Where an object stands: its place, turn and size in its parent, and what follows from them in the world.
// Degrees throughout. An interface object is placed by its InterfaceRect instead; its local position then
// follows.
class Transform {
 public:
  explicit Transform(SceneObject& object) : object(object) {}
  Transform(const Transform&) = delete;
  Transform& operator=(const Transform&) = delete;

  // In the parent.
  vec3 LocalPosition() const;
  quat LocalRotation() const { return localRotation; }
  vec3 LocalAngles() const { return ToEuler(localRotation); }
  vec3 LocalScale() const { return localScale; }
  void SetLocalPosition(vec3 position);
  void SetLocalRotation(quat rotation);
  void SetLocalAngles(vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
  void SetLocalScale(vec3 scale);

  // In the world.
  vec3 Position() const { return vec3(Matrix()[3]); }
  quat Rotation() const;
  vec3 Angles() const { return ToEuler(Rotation()); }
  vec3 Scale() const;
  void SetPosition(vec3 position);
  void SetRotation(quat rotation);
  void SetAngles(vec3 degrees) { SetRotation(FromEuler(degrees)); }

  // Turns the object so that its far side (+z) points at the place.
  void LookAt(vec3 place);

  // From this object's own space to the world, and points both ways.
  const mat4& Matrix() const;
  vec3 ToWorld(vec3 localPoint) const { return vec3(Matrix() * vec4(localPoint, 1)); }
  vec3 ToLocal(vec3 worldPoint) const;

  // The directions in which the object's own axes point.
  vec3 Right() const { return Rotation() * vec3(1, 0, 0); }
  vec3 Up() const { return Rotation() * vec3(0, 1, 0); }
  vec3 Forward() const { return Rotation() * vec3(0, 0, 1); }

  // Changes whenever the object or an ancestor is moved: lets others keep what they derived from the place.
  unsigned Version() const { return version; }

  // Tells this object and everything below it that it stands elsewhere now.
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
