#include "platform/touch/BoxShape.h"

#include <algorithm>
#include <limits>

namespace qv {

namespace {

// Tolerance for rounding errors, so that boxes side by side don't count as overlapping.
constexpr float SIDE_BY_SIDE = 1e-4f;

// The minimum thickness, so that rays can hit a flat box.
constexpr float THINNEST = 1e-3f;

float Reach(const BoxShape& box, vec3 axis) {
  return std::abs(glm::dot(box.arms[0], axis)) + std::abs(glm::dot(box.arms[1], axis)) +
         std::abs(glm::dot(box.arms[2], axis));
}

// Whether there is a gap between the boxes when they are projected onto this axis.
bool IsGapAlong(vec3 axis, const BoxShape& a, const BoxShape& b) {
  float length = glm::length(axis);
  if (length < 1e-9f) return false;
  float apart = std::abs(glm::dot(b.centre - a.centre, axis));
  return apart > Reach(a, axis) + Reach(b, axis) - SIDE_BY_SIDE * length;
}

// Returns half the size of the box's axis-aligned bounds.
vec3 HalfSize(const BoxShape& box) {
  return glm::abs(box.arms[0]) + glm::abs(box.arms[1]) + glm::abs(box.arms[2]);
}

// Whether the box is axis-aligned.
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

Bounds BoxShape::AxisAlignedBounds() const {
  const vec3 half = HalfSize(*this);
  return {centre - half, centre + half};
}

bool BoxShape::Overlaps(const BoxShape& other) const {
  // Compare the axis-aligned bounds first, because most pairs are far apart.
  const vec3 apart = glm::abs(other.centre - centre), reach = HalfSize(*this) + HalfSize(other);
  for (int i = 0; i < 3; ++i)
    if (apart[i] > reach[i] - SIDE_BY_SIDE) return false;
  if (IsUpright(*this) && IsUpright(other)) return true;
  // The separating axis theorem: if two convex shapes don't overlap, there is a gap along the normal of a
  // face, or along the cross product of two edges.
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
  // In the box's own coordinates, it reaches from -1 to 1 on each axis.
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
