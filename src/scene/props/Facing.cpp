/*
 * Turns objects towards a target, along their displacement or towards a camera. The three
 * components share Looking, which yields no rotation for a zero direction, and in that case they
 * keep the rotation they have. LookAtTransform blends towards the result, and the other two apply
 * it at once.
 */
#include "scene/props/Facing.h"

#include <optional>

#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Returns the rotation that looks in this direction, or nothing if the direction is zero.
std::optional<quat> Looking(vec3 direction, vec3 up) {
  if (glm::length(direction) < 1e-6f) return std::nullopt;
  direction = glm::normalize(direction);
  // A direction parallel to up leaves the roll undefined, so another up is chosen. For (0, 1, 0)
  // it becomes (1, 0, 0).
  if (glm::length(glm::cross(direction, up)) < 1e-4f) up = {direction.y, direction.z, -direction.x};
  return glm::quatLookAtLH(direction, up);
}

}  // namespace

void LookAtTransform::Describe(ClassDescription& is) {
  is.Named("LookAtTransform");
  is.Field("objectToLook", &LookAtTransform::objectToLook);
  is.Field("start", &LookAtTransform::start);
  is.Method("InitComponent", &LookAtTransform::InitComponent);
}

void LookAtTransform::InitComponent(SceneObject* target) {
  objectToLook = target;
  start = true;
}

void LookAtTransform::EachFrame() {
  constexpr float FRACTION_PER_SECOND = 0.3f;
  if (!start || !objectToLook) return;
  const auto goal = Looking(objectToLook->Place().Position() - Place().Position(), {0, 1, 0});
  if (!goal) return;
  // A quaternion and its negative are the same rotation. Picking the one with a non-negative dot
  // product avoids turning the long way round.
  const quat now = Place().Rotation(), shorterWay = glm::dot(now, *goal) < 0 ? -*goal : *goal;
  Place().SetRotation(
      glm::normalize(glm::lerp(now, shorterWay, std::min(FRACTION_PER_SECOND * Object().FrameTime(), 1.0f))));
}

void LookAtTraslationDirection::Describe(ClassDescription& is) {
  is.Named("LookAtTraslationDirection");
  is.Field("worldUp", &LookAtTraslationDirection::worldUp);
}

void LookAtTraslationDirection::EachFrame() {
  if (const auto turn = Looking(Place().Position() - previousPosition, worldUp)) Place().SetRotation(*turn);
}

void BillBoard::Describe(ClassDescription& is) {
  is.Named("BillBoard");
  is.Field("cameraTransform", &BillBoard::cameraTransform);
  is.Field("worldUp", &BillBoard::worldUp);
}

void BillBoard::EachLateFrame() {
  if (!cameraTransform) return;
  if (const auto turn = Looking(cameraTransform->Place().Position() - Place().Position(), worldUp))
    Place().SetRotation(*turn);
}

}  // namespace qv
