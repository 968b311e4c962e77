/*
 * Flies objects along quadratic curves, optionally from one camera's view to another's. Both trail
 * classes end in FlyCurve and differ in what they pass on: one turns a rate into seconds and drops
 * the cameras, the other passes everything as it is.
 */
#include "effects/trails/BezierTrails.h"

#include "core/utils/CameraBlend.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

vec3 PlaceOnTheWay(const SceneObject& object, const TrailParameters& way) {
  const vec3 place = object.Place().Position();
  if (!way.orthographicCamera || !way.perspectiveCamera) return place;
  return MapBetweenCameras(place, *way.orthographicCamera, *way.perspectiveCamera);
}

}  // namespace

void BezierTrail::Describe(ClassDescription& is) { is.Named("BezierTrail"); }

Routine BezierTrail::MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                               TrailParameters parameters) {
  // A t of 4 gives a flight of 0.25 seconds. For zero or less the flight takes 0 seconds and ends
  // in its first step.
  return FlyCurve(origin, destination, t > 0 ? 1 / t : 0, {parameters.controlPoint, nullptr, nullptr});
}

void BezierTrailFixedTime::Describe(ClassDescription& is) { is.Named("BezierTrailFixedTime"); }

Routine BezierTrailFixedTime::MoveTrail(Ref<SceneObject> origin, Ref<SceneObject> destination, float t,
                                        TrailParameters parameters) {
  return FlyCurve(origin, destination, t, parameters);
}

Routine FlyCurve(Ref<SceneObject> projectile, Ref<SceneObject> destination, float seconds,
                 TrailParameters way) {
  if (!projectile) co_return;
  // Mapped once, before the first move, because later positions of the projectile are already
  // mapped. The destination is mapped again in each frame, so the curve follows it.
  const vec3 start = PlaceOnTheWay(*projectile, way);
  for (float passed = 0; projectile && destination;) {
    passed += projectile->FrameTime();
    const float fraction = passed >= seconds ? 1 : passed / seconds;
    projectile->Place().SetPosition(
        Bezier(start, way.controlPoint, PlaceOnTheWay(*destination, way), fraction));
    if (fraction == 1) co_return;
    co_await NextFrame();
  }
}

}  // namespace qv
