#pragma once

// The vector types of the whole game. Space is left-handed: x right, y up, z away from the camera,
// so the smaller z is nearer. Angles are degrees everywhere outside of this file.

#define GLM_FORCE_LEFT_HANDED
#define GLM_ENABLE_EXPERIMENTAL
#include <glm/glm.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

namespace qv {

using glm::ivec2;
using glm::mat4;
using glm::quat;
using glm::vec2;
using glm::vec3;
using glm::vec4;

// A colour with red, green, blue and alpha from 0 to 1, not premultiplied.
using Color = glm::vec4;

inline constexpr Color WHITE{1, 1, 1, 1};

// An axis-aligned rectangle: its lower left corner and its size.
struct Rect {
  vec2 corner{0, 0};
  vec2 size{0, 0};

  vec2 Centre() const { return corner + size * 0.5f; }
  vec2 End() const { return corner + size; }
  bool Contains(vec2 p) const {
    return p.x >= corner.x && p.y >= corner.y && p.x < corner.x + size.x && p.y < corner.y + size.y;
  }
};

// An axis-aligned box in the world, as the bounds of something drawn or touched.
struct Bounds {
  vec3 low{0, 0, 0};
  vec3 high{0, 0, 0};

  vec3 Centre() const { return (low + high) * 0.5f; }
  vec3 Size() const { return high - low; }
  void Include(vec3 p) { low = glm::min(low, p), high = glm::max(high, p); }
  void Include(const Bounds& b) { Include(b.low), Include(b.high); }
};

// A straight line from a place on, for finding what lies under a finger.
struct Ray {
  vec3 origin{0, 0, 0};
  vec3 direction{0, 0, 1};  // of length 1

  vec3 At(float distance) const { return origin + direction * distance; }
};

// The turn that results from turning by z, then x, then y degrees.
quat FromEuler(vec3 degrees);

// The degrees about x, y and z that FromEuler would need for this turn.
vec3 ToEuler(quat turn);

}  // namespace qv
