/*
 * Sends one trail to a tile and destroys that tile on arrival. Each launch method sets targetTile
 * and starts its own routine, and both routines end in HitAndFinish, which also finishes the
 * effect. The linear effect lets a separate trail fly and waits for the same number of seconds,
 * while the curved one moves its own object and waits for the flight itself.
 */
#include "effects/trails/TrailDestroyEffects.h"

#include "board/AbstractTile.h"
#include "board/ITileGraphics.h"
#include "data/catalogues/TileTypeAsset.h"
#include "effects/trails/BezierTrails.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr float SECONDS_FROM_HIT_TO_END = 0.2f;

// Returns null if no object has this name. FlyCurve then skips the mapping between the cameras,
// even if just one of the two is missing.
Camera* CameraNamed(const std::string& name) {
  const SceneObject* object = World::Current().FindNamed(name);
  return object ? object->Find<Camera>() : nullptr;
}

}  // namespace

void TrailDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<DestroyEffect>();
  is.Field("trailPrefab", &TrailDestroyEffect::trailPrefab);
  is.Field("effectTravelTime", &TrailDestroyEffect::effectTravelTime);
}

Routine TrailDestroyEffect::HitAndFinish() {
  if (targetTile && TileTypeAsset::IsNotNormalNorTrigger(*targetTile)) {
    targetTile->BreakGem(false);
    // Destroy a broken tile, or the board would wait for it forever.
    if (targetTile->IsBroken()) targetTile->Destroy();
  } else if (targetTile) {
    if (targetTile->Graphics()) targetTile->Graphics()->SpawnHitByTriggerRenderer();
    co_await Seconds(SECONDS_FROM_HIT_TO_END);
    // The tile may have disappeared during the wait, so the reference is tested again.
    if (targetTile) targetTile->Destroy();
  }
  Finish();
}

// ---- Straight ----

void TrailLinearDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<TrailDestroyEffect>();
  is.Named("TrailLinearDestroyEffect");
}

// An owner without a target still starts the routine, which then skips the trail and merely
// finishes the effect.
void TrailLinearDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  if (!SetCrystalOwner(owner)) return Finish();
  targetTile = ChooseTarget();
  FinishOwner();
  Start(MoveTrailAndDestroyTarget());
}

Routine TrailLinearDestroyEffect::MoveTrailAndDestroyTarget() {
  if (targetTile) {
    SendTrail(trailPrefab, *targetTile, effectTravelTime);
    co_await Seconds(effectTravelTime);
  }
  co_await HitAndFinish();
}

// ---- Curved ----

void TrailBezierDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<TrailDestroyEffect>();
  is.Named("TrailBezierDestroyEffect");
  is.Field("ortographicCameraName", &TrailBezierDestroyEffect::ortographicCameraName);
  is.Field("perspectiveCameraName", &TrailBezierDestroyEffect::perspectiveCameraName);
  is.Field("middlePointName", &TrailBezierDestroyEffect::middlePointName);
}

void TrailBezierDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) {
  targetTile = parameters.targetTile;
  if (!owner || !targetTile) {
    LogError("[TrailBezierDestroyEffect] missing start tile or target tile");
    return Finish();
  }
  SetOwner(*owner, owner->Place().Position());
  // As a child of the effect's object, the trail is carried along when FlyCurve moves that object.
  if (trailPrefab) SpawnTrail(*trailPrefab).SetParent(&Object());
  TurnTowards(Object(), targetTile->Place().Position());
  Start(MoveTrailAndDestroyTarget());
}

Routine TrailBezierDestroyEffect::MoveTrailAndDestroyTarget() {
  const SceneObject* middle = GetWorld().FindNamed(middlePointName);
  // Without the middle object, the control point is the effect's own position. If no cameras apply
  // either, the path is a straight line with a slow start: halfway through the time, a quarter of
  // the way is done.
  const TrailParameters way{(middle ? middle->Place() : Place()).Position(),
                            CameraNamed(ortographicCameraName), CameraNamed(perspectiveCameraName)};
  co_await FlyCurve(Object(), targetTile->Object(), effectTravelTime, way);
  co_await HitAndFinish();
}

}  // namespace qv
