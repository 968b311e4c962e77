#pragma once

#include "effects/trails/AbstractTrail.h"

namespace qv {

// The place after a part of the way from p0 to p2 on a curve that is pulled towards p1.
inline vec3 Bezier(vec3 p0, vec3 p1, vec3 p2, float time) {
  return glm::mix(glm::mix(p0, p1, time), glm::mix(p1, p2, time), time);
}

// A curve, t times in a second. It ends early with its destination.
class BezierTrail : public AbstractTrail {
 public:
  static void Describe(ClassDescription& is);

  Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                    TrailParameters parameters = {}) override;
};

// A curve in t seconds between two places of the board, flown in the world of the perspective camera.
class BezierTrailFixedTime : public AbstractTrail {
 public:
  static void Describe(ClassDescription& is);

  Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                    TrailParameters parameters = {}) override;
};

// Follows the destination for so many seconds, or until either is gone. Given both cameras, the flyer is seen
// by the perspective one where the other would see it.
Routine FlyCurve(Ref<SceneObject> flyer, Ref<SceneObject> destination, float seconds, TrailParameters way);

}  // namespace qv
