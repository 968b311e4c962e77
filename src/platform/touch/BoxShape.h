#pragma once

#include <optional>

#include "platform/base/Math.h"

namespace qv {

// A box anywhere in the world, moved, turned, stretched and even slanted as its object is.
struct BoxShape {
  vec3 centre{0, 0, 0};
  vec3 arms[3];  // from the centre to the middle of three of its sides

  // The box of this size about a point of some object's own space, as that object stands in the world.
  BoxShape(vec3 localCentre, vec3 size, const mat4& toWorld);

  // The smallest upright box around it.
  Bounds AroundIt() const;

  // True if the two share more than a side.
  bool Overlaps(const BoxShape& other) const;

  // How far along the ray it begins: 0 for a ray from inside, nothing if the ray misses.
  std::optional<float> DistanceAlong(const Ray& ray) const;
};

}  // namespace qv
