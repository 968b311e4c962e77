#include "platform/touch/BoxShape.h"

#include <algorithm>
#include <limits>

namespace qv {

namespace {

// Boxes that lie side by side do not touch, whatever the rounding makes of it.
constexpr float SIDE_BY_SIDE = 1e-4f;

// A flat box still has to be hit by rays.
constexpr float THINNEST = 1e-3f;

float Reach(const BoxShape& box, vec3 axis) {
  return std::abs(glm::dot(box.arms[0], axis)) + std::abs(glm::dot(box.arms[1], axis)) +
         std::abs(glm::dot(box.arms[2], axis));
}

// Whether a gap between the two can be seen when looking across this axis.
bool IsGapAlong(vec3 axis, const BoxShape& a, const BoxShape& b) {
  float length = glm::length(axis);
  if (length < 1e-9f) return false;
  float apart = std::abs(glm::dot(b.centre - a.centre, axis));
  return apart > Reach(a, axis) + Reach(b, axis) - SIDE_BY_SIDE * length;
}

// How far the box reaches along the world's axes.
vec3 HalfSize(const BoxShape& box) {
  return glm::abs(box.arms[0]) + glm::abs(box.arms[1]) + glm::abs(box.arms[2]);
}

// It is not turned, or by right angles only.
bool IsUpright(const BoxShape& box) {
  for (const vec3& arm : box.arms) {
    const vec3 along = glm::abs(arm);
    const float longest = std::max({along.x, along.y, along.z});
    if (along.x + along.y + along.z - longest > 1e-5f * longest) return false;
  }
  return true;
}

}  // namespace

BoxShape::BoxShape(vec3 localCentre, vec3 size, const mat4& toWorld)
    : centre(toWorld * vec4(localCentre, 1)) {
  for (int i = 0; i < 3; ++i) arms[i] = vec3(toWorld[i]) * std::max(size[i], THINNEST) * 0.5f;
}

Bounds BoxShape::AroundIt() const {
  const vec3 half = HalfSize(*this);
  return {centre - half, centre + half};
}

bool BoxShape::Overlaps(const BoxShape& other) const {
  // Most pairs are far apart, and this tells at once.
  const vec3 apart = glm::abs(other.centre - centre), reach = HalfSize(*this) + HalfSize(other);
  for (int i = 0; i < 3; ++i)
    if (apart[i] > reach[i] - SIDE_BY_SIDE) return false;
  if (IsUpright(*this) && IsUpright(other)) return true;
  // Of two convex shapes that do not meet, a gap shows along a side's upright or across two edges.
  for (int i = 0; i < 3; ++i) {
    if (IsGapAlong(glm::cross(arms[i], arms[(i + 1) % 3]), *this, other)) return false;
    if (IsGapAlong(glm::cross(other.arms[i], other.arms[(i + 1) % 3]), *this, other)) return false;
  }
  for (const vec3& mine : arms)
    for (const vec3& theirs : other.arms)
      if (IsGapAlong(glm::cross(mine, theirs), *this, other)) return false;
  return true;
}

std::optional<float> BoxShape::DistanceAlong(const Ray& ray) const {
  glm::mat3 fromBox(arms[0], arms[1], arms[2]);
  if (std::abs(glm::determinant(fromBox)) < std::numeric_limits<float>::min()) return std::nullopt;
  // In the box's own measure it reaches from -1 to 1 on each axis.
  glm::mat3 toBox = glm::inverse(fromBox);
  vec3 origin = toBox * (ray.origin - centre), direction = toBox * ray.direction;
  float enter = 0, leave = std::numeric_limits<float>::max();
  for (int i = 0; i < 3; ++i) {
    if (direction[i] == 0) {
      if (std::abs(origin[i]) > 1) return std::nullopt;
      continue;
    }
    float a = (-1 - origin[i]) / direction[i], b = (1 - origin[i]) / direction[i];
    enter = std::max(enter, std::min(a, b));
    leave = std::min(leave, std::max(a, b));
  }
  if (enter > leave) return std::nullopt;
  return enter;
}

}  // namespace qv
