#pragma once

#include "platform/object/Component.h"

namespace qv {

class Camera;

// The parameters of a curved path, apart from its start and end.
struct TrailParameters {
  vec3 controlPoint{0, 0, 0};  // in world space
  // For a path that leaves the board: the first camera shows the destination, the second one the trail.
  Ref<Camera> orthographicCamera, perspectiveCamera;
};

// Defines the path of a trail. Belongs on the trail's template.
class AbstractTrail : public Component {
 public:
  // Moves the origin to the destination. Derived classes define whether t is a time or a speed.
  virtual Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                            TrailParameters parameters = {}) = 0;
};

// Flies in a straight line for t seconds.
class RectLineTrailFixedTime : public AbstractTrail {
 public:
  static void Describe(ClassDescription& is);

  Routine MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                    TrailParameters parameters = {}) override;
};

// Rotates the projectile so that its local x axis points at this position.
void TurnTowards(SceneObject& projectile, vec3 place);

// Moves the projectile to the destination in a straight line. If the destination disappears, the projectile
// continues to its last known position. If the destination is null, the projectile stays where it is.
Routine FlyStraight(Ref<SceneObject> projectile, Ref<SceneObject> destination, float seconds);

}  // namespace qv
