/*
 * Derives an object's place in the world from its local values and its chain of parents. The
 * setters store a local value, and MarkMoved then flags the whole subtree; Matrix does the work
 * later, on the first read, and asks the parent's matrix first. The setters for world space
 * convert to local space and hand over to the local ones. For an object with a rect, x and y come
 * from the rect and only z from here.
 */
#include "platform/object/Transform.h"

#include "platform/interface/InterfaceRect.h"
#include "platform/object/SceneObject.h"

namespace qv {

namespace {

// Component-wise division. An axis with a scale of 0 gives 0 instead of infinity.
vec3 Divide(vec3 a, vec3 b) {
  for (int i = 0; i < 3; ++i) a[i] = b[i] != 0 ? a[i] / b[i] : 0;
  return a;
}

}  // namespace

const Transform* Transform::Parent() const { return object.parent ? &object.parent->place : nullptr; }

vec3 Transform::LocalPosition() const {
  return object.rect ? vec3(object.rect->LocalPosition(), localPosition.z) : localPosition;
}

void Transform::SetLocalPosition(vec3 position) {
  localPosition = position;
  if (object.rect)
    object.rect->SetLocalPosition(vec2(position));
  else
    MarkMoved();
}

void Transform::SetLocalRotation(quat rotation) {
  localRotation = rotation;
  MarkMoved();
}

void Transform::SetLocalScale(vec3 scale) {
  localScale = scale;
  MarkMoved();
}

quat Transform::Rotation() const {
  const Transform* parent = Parent();
  return parent ? parent->Rotation() * localRotation : localRotation;
}

vec3 Transform::Scale() const {
  const Transform* parent = Parent();
  // Multiplies axis by axis and ignores the rotations in between, unlike Matrix.
  return parent ? parent->Scale() * localScale : localScale;
}

void Transform::SetPosition(vec3 position) {
  const Transform* parent = Parent();
  SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

void Transform::SetRotation(quat rotation) {
  const Transform* parent = Parent();
  // Rotation() computes parent * local, so the parent's inverse has to stand on the left.
  SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

void Transform::LookAt(vec3 target) {
  vec3 forward = target - Position();
  // A target at the object's own position gives no direction, and normalizing would divide by 0.
  // The rotation stays as it is.
  if (glm::dot(forward, forward) < 1e-12f) return;
  forward = glm::normalize(forward);
  vec3 right = glm::cross(vec3(0, 1, 0), forward);
  // Straight up or down, the cross product vanishes, so +x serves as the right axis. For forward
  // (0, 1, 0), the up axis becomes (0, 0, -1).
  right = glm::dot(right, right) < 1e-8f ? vec3(1, 0, 0) : glm::normalize(right);
  SetRotation(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

const mat4& Transform::Matrix() const {
  if (stale) {
    glm::mat3 turn = glm::mat3_cast(localRotation);
    mat4 local(vec4(turn[0] * localScale.x, 0), vec4(turn[1] * localScale.y, 0),
               vec4(turn[2] * localScale.z, 0), vec4(LocalPosition(), 1));
    const Transform* parent = Parent();
    matrix = parent ? parent->Matrix() * local : local;
    stale = false;
  }
  return matrix;
}

vec3 Transform::ToLocal(vec3 worldPoint) const {
  // Convert the point one level at a time instead of inverting the whole matrix, which has no inverse if a
  // scale is 0.
  const Transform* parent = Parent();
  vec3 point = parent ? parent->ToLocal(worldPoint) : worldPoint;
  // Undoes the steps of Matrix in reverse: position, rotation, scale. Without rotation, at x = 10
  // with a scale of 2, the point x = 14 gives (14 - 10) / 2 = 2.
  return Divide(glm::inverse(localRotation) * (point - LocalPosition()), localScale);
}

void Transform::CopyFrom(const Transform& other) {
  localPosition = other.localPosition;
  localRotation = other.localRotation;
  localScale = other.localScale;
  MarkMoved();
}

void Transform::MarkMoved() {
  stale = true;
  ++version;
  // Doesn't stop at a child that is already stale, because its version must still change for
  // callers that compare versions.
  for (SceneObject* child : object.children) child->place.MarkMoved();
}

}  // namespace qv
