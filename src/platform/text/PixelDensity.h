#pragma once

namespace qv {

class Camera;
class Transform;

// Returns how many of the camera's pixels cover one unit of the object's local space, measured upwards at the
// object's position.
float PixelsPerUnit(const Camera& camera, const Transform& place);

// Rounds a scale up to one of a few steps. While something grows or shrinks, its letters are only rendered
// again at these steps, and stretched in between.
float SteppedScale(float scale);

}  // namespace qv
