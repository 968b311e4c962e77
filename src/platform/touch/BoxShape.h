#pragma once

#include <optional>

#include "platform/base/Math.h"

namespace qv {

// A box in world space. Like its object, it can be moved, rotated, scaled and even sheared.
struct BoxShape {
  vec3 centre{0, 0, 0};
  vec3 arms[3];  // from the centre of the box to the centres of three faces

  // Creates the box from its centre and size in an object's local space, and the object's matrix.
  BoxShape(vec3 localCentre, vec3 size, const mat4& toWorld);

  // The smallest axis-aligned box around this one.
  Bounds AxisAlignedBounds() const;

  // Whether the boxes overlap. Boxes that only touch don't count.
  bool Overlaps(const BoxShape& other) const;

  // The distance along the ray to the box: 0 if the ray starts inside, nothing if it misses.
  std::optional<float> DistanceAlong(const Ray& ray) const;
};

}  // namespace qv
