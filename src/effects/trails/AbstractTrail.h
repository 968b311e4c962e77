#pragma once

#include "platform/object/Component.h"

namespace qv {

class Camera;

// What a curved way needs to know beyond its ends.
struct TrailParameters {
  vec3 controlPoint{0, 0, 0};  // in the world
  // For a way that leaves the board: the destination is seen by the first, the trail by the second.
  Ref<Camera> orthographicCamera, perspectiveCamera;
};

// On a trail's template: knows the way on which the trail flies.
class AbstractTrail : public Component {
 public:
  // Moves the origin to the destination. Whether t is a time or a speed is up to each kind.
  virtual Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                            TrailParameters parameters = {}) = 0;
};

// A straight line in t seconds.
class RectLineTrailFixedTime : public AbstractTrail {
 public:
  static void Describe(ClassDescription& is);

  Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                    TrailParameters parameters = {}) override;
};

// Points the flyer's own x at this place.
void TurnTowards(SceneObject& flyer, vec3 place);

// Follows the destination, and goes on to where that was last seen. Without any the flyer stays where it is.
Routine FlyStraight(Ref<SceneObject> flyer, Ref<SceneObject> destination, float seconds);

}  // namespace qv
