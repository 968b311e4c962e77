#pragma once

#include "effects/trails/AbstractTrail.h"

namespace qv {

// Returns the point at `time`, from 0 to 1, on the Bézier curve from p0 to p2 with the control point p1.
inline vec3 Bezier(vec3 p0, vec3 p1, vec3 p2, float time) {
  return glm::mix(glm::mix(p0, p1, time), glm::mix(p1, p2, time), time);
}

// Flies along a curve in 1/t seconds. Ends early if the destination disappears.
class BezierTrail : public AbstractTrail {
 public:
  static void Describe(ClassDescription& is);

  Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                    TrailParameters parameters = {}) override;
};

// Flies along a curve in t seconds. The start and the destination are on the board, but the perspective
// camera draws the trail.
class BezierTrailFixedTime : public AbstractTrail {
 public:
  static void Describe(ClassDescription& is);

  Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                    TrailParameters parameters = {}) override;
};

// Moves the projectile along a curve to the destination within this many seconds. Stops if either object is
// destroyed. If both cameras are set, the perspective camera shows the projectile where the orthographic one
// would.
Routine FlyCurve(Ref<SceneObject> projectile, Ref<SceneObject> destination, float seconds,
                 TrailParameters way);

}  // namespace qv
