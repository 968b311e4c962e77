#pragma once

#include "platform/base/Math.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// Vectors as stored in the level data, such as {"x": 1, "y": 2}.
struct Vector2SerializeData {
  static void Describe(ClassDescription& is);

  Vector2SerializeData() = default;
  Vector2SerializeData(float x, float y) : x(x), y(y) {}
  explicit Vector2SerializeData(vec2 point) : x(point.x), y(point.y) {}

  // Returns the vector with z = 0.
  vec3 ToVector2() const { return {x, y, 0}; }

  float x = 0;
  float y = 0;
};

struct Vector3SerializeData {
  static void Describe(ClassDescription& is);

  Vector3SerializeData() = default;
  Vector3SerializeData(float x, float y, float z) : x(x), y(y), z(z) {}
  explicit Vector3SerializeData(vec3 point) : x(point.x), y(point.y), z(point.z) {}

  vec3 ToVector3() const { return {x, y, z}; }

  float x = 0;
  float y = 0;
  float z = 0;
};

}  // namespace qv
