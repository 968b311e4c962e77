/*
 * Moves an object along a straight line, one step a frame, and can turn it once towards a place,
 * which has no effect on the path.
 */
#include "effects/trails/AbstractTrail.h"

#include "platform/describe/Describe.h"

namespace qv {

void RectLineTrailFixedTime::Describe(ClassDescription& is) { is.Named("RectLineTrailFixedTime"); }

Routine RectLineTrailFixedTime::MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                                          TrailParameters) {
  return FlyStraight(origin, destination, t);
}

void TurnTowards(SceneObject& projectile, vec3 place) {
  const vec3 way = place - projectile.Place().Position();
  projectile.Place().SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
}

Routine FlyStraight(Ref<SceneObject> projectile, Ref<SceneObject> destination, float seconds) {
  if (!projectile) co_return;
  const vec3 start = projectile->Place().Position();
  vec3 goal = start;
  for (float passed = 0;; passed += projectile->FrameTime()) {
    if (destination) goal = destination->Place().Position();
    // Testing this before the division lets a flight of 0 seconds land on the goal in the first
    // pass, with nothing divided by zero. Landing uses the goal itself, so no rounding error
    // remains.
    const bool hasArrived = passed >= seconds;
    projectile->Place().SetPosition(hasArrived ? goal : glm::mix(start, goal, passed / seconds));
    if (hasArrived) co_return;
    co_await NextFrame();
    if (!projectile) co_return;
  }
}

}  // namespace qv
