#pragma once

namespace qv {

class Camera;
class Transform;

// How many of the camera's pixels lie in one unit of the object's own space, measured upwards where it
// stands.
float PixelsPerUnit(const Camera& camera, const Transform& place);

// The nearest of a few steps above this scale. Letters of something that grows or shrinks are drawn anew only
// at these, and in between they are stretched.
float SteppedScale(float scale);

}  // namespace qv
