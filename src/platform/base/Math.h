#pragma once

// The vector types that the whole game uses. Space is left-handed: x points right, y up and z away from the
// camera, so objects with a smaller z are nearer. Angles are in degrees unless a comment says otherwise.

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

// An axis-aligned rectangle, given by its lower left corner and its size.
struct Rect {
  vec2 corner{0, 0};
  vec2 size{0, 0};

  vec2 Centre() const { return corner + size * 0.5f; }
  vec2 End() const { return corner + size; }
  bool Contains(vec2 p) const {
    return p.x >= corner.x && p.y >= corner.y && p.x < corner.x + size.x && p.y < corner.y + size.y;
  }
};

// An axis-aligned box in world space, such as the bounds of a sprite or a touch area.
struct Bounds {
  vec3 low{0, 0, 0};
  vec3 high{0, 0, 0};

  vec3 Centre() const { return (low + high) * 0.5f; }
  vec3 Size() const { return high - low; }
  void Include(vec3 p) { low = glm::min(low, p), high = glm::max(high, p); }
  void Include(const Bounds& b) { Include(b.low), Include(b.high); }
};

// A ray, for finding what is under a finger.
struct Ray {
  vec3 origin{0, 0, 0};
  vec3 direction{0, 0, 1};  // normalised

  vec3 At(float distance) const { return origin + direction * distance; }
};

// Returns the rotation about z, then x, then y.
quat FromEuler(vec3 degrees);

// The inverse of FromEuler. Each angle is from 0 to 360 degrees.
vec3 ToEuler(quat turn);

}  // namespace qv
