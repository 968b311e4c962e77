#include "effects/trails/AbstractTrail.h"

#include "platform/describe/Describe.h"

namespace qv {

void RectLineTrailFixedTime::Describe(ClassDescription& is) { is.Named("RectLineTrailFixedTime"); }

Routine RectLineTrailFixedTime::MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                                          TrailParameters) {
  return FlyStraight(origin, destination, t);
}

void TurnTowards(SceneObject& flyer, vec3 place) {
  const vec3 way = place - flyer.Place().Position();
  flyer.Place().SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
}

Routine FlyStraight(Ref<SceneObject> flyer, Ref<SceneObject> destination, float seconds) {
  if (!flyer) co_return;
  const vec3 start = flyer->Place().Position();
  vec3 goal = start;
  for (float passed = 0;; passed += flyer->FrameTime()) {
    if (destination) goal = destination->Place().Position();
    const bool hasArrived = passed >= seconds;
    flyer->Place().SetPosition(hasArrived ? goal : glm::mix(start, goal, passed / seconds));
    if (hasArrived) co_return;
    co_await NextFrame();
    if (!flyer) co_return;
  }
}

}  // namespace qv
