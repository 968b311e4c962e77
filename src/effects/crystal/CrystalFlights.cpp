/*
 * Moves a crystal bomb's trail to its target in one of two ways. The curved flight scales the
 * trail, pauses, then asks Leap for a new position in each frame and leaves the hit to the base
 * class. The straight flight aims once, destroys the target as it passes and drags a copy of its
 * sprite along. Both routines run inside the base class's CountFlight, so returning from them ends
 * the flight and removes the trail.
 */
#include "effects/crystal/CrystalFlights.h"

#include "board/AbstractBoardPiece.h"
#include "board/ITileGraphics.h"
#include "core/objects/CameraOfLayer.h"
#include "core/utils/CameraBlend.h"
#include "effects/trails/BezierTrails.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// How far a straight flight continues beyond its target, in units.
constexpr float OVERSHOOT = 10;

// Normalizing a zero vector would divide by zero, so equal points give no heading.
vec2 Heading(vec2 from, vec2 to) { return from == to ? vec2(0) : glm::normalize(to - from); }

// The path of a flight that leaves the flat board towards the viewer: a Bézier curve in front of the
// scenery's perspective camera, with a control point that moves with this camera. Positions are converted so
// that the board's camera shows the trail in the same place on the screen.
class Leap {
 public:
  explicit Leap(vec3 from) : from(from) {
    if (Match3Manager::IsInstanceValid()) board = Match3Manager::Instance()->gameCamera;
    const int depthLayer = LayerNames::Render().Number("Perspective Background VFX");
    if (depthLayer >= 0) depth = GetCameraLayer(depthLayer);
    // Without a depth camera the summit stays null too, so At needs to test only the board's
    // camera and the summit. If either is missing, the trail takes a straight line at its normal
    // size.
    summit = depth ? depth->Object().Child("Summit") : nullptr;
  }

  // Returns the trail's position after this fraction of the path, and its size relative to an object on the
  // board.
  std::pair<vec3, float> At(float fraction, vec3 to) const {
    if (!board || !summit) return {glm::mix(from, to, fraction), 1};
    // Both ends are converted again on each call, because the target and the cameras may have
    // moved since the last frame.
    const vec3 start = MapBetweenCameras(from, *board, *depth), end = MapBetweenCameras(to, *board, *depth);
    const vec3 place = Bezier(start, summit->Place().Position(), end, fraction);
    // The size is the ratio of the two depths. If the start is 20 units deep and the current place
    // 10, the trail is drawn at twice its size; at the start of the path the ratio is 1.
    const float closeness = depth->WorldToScreen(start).z / depth->WorldToScreen(place).z;
    return {MapBetweenCameras(place, *depth, *board), closeness};
  }

 private:
  vec3 from;
  Ref<Camera> board, depth;
  Ref<SceneObject> summit;
};

}  // namespace

// ---- Curved flight ----

void QVDestroyEffect_BezierCrystalBomb::Describe(ClassDescription& is) {
  using Effect = QVDestroyEffect_BezierCrystalBomb;
  is.Extends<AbstractQVDestroyEffect_CrystalBomb>();
  is.Named("QVDestroyEffect_BezierCrystalBomb");
  is.Field("takeOffHeight", &Effect::takeOffHeight);
  is.Field("takeOffTime", &Effect::takeOffTime);
  is.Field("takeOffEase", &Effect::takeOffEase);
  is.Field("rechargingPause", &Effect::rechargingPause);
  is.Field("effectTravelTime", &Effect::effectTravelTime);
  is.Field("customEase", &Effect::customEase);
}

Routine QVDestroyEffect_BezierCrystalBomb::MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject>,
                                                               Ref<SceneObject> trail) {
  // The target is used without a check only before the first wait. After the flight it may be
  // gone.
  freeze.StartShaking(*target, vibrateTime, shakeAmount);
  co_await Fly(trail, target->Object());
  if (target) {
    freeze.StopShaking(*target);
    DestroyLogic(*target);
  } else if (const AbstractTile* gone = target.GetEvenIfDestroyed()) {
    // Set off the carried tile even if the target is gone.
    SpawnInitAndLaunchCombinedEffect(gone->BoardPiece(), trail->Place().Position());
  }
}

Routine QVDestroyEffect_BezierCrystalBomb::MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece> target,
                                                                              Ref<SceneObject>,
                                                                              Ref<SceneObject> trail) {
  // Remember the tile that is on the piece at launch, because a different one may be there on
  // arrival, and the shaking has to stop on the tile where it began.
  const Ref<AbstractTile> tile = target->Tile();
  // Shaking runs as its own routine, so it can end when the tile moves away while the trail flies
  // on.
  if (tile) Start(ShakeUntilItMoves(tile));
  co_await Fly(trail, target->Object());
  if (tile) freeze.StopShaking(*tile);
  if (target) DestroyLogicForLayeredPiece(*target);
}

Routine QVDestroyEffect_BezierCrystalBomb::ShakeUntilItMoves(Ref<AbstractTile> tile) {
  freeze.StartShaking(*tile, vibrateTime, shakeAmount);
  while (tile && !tile->IsMoving()) co_await NextFrame();
  if (!tile) co_return;
  freeze.StopShaking(*tile);
  // The flight is aimed at the piece, so a tile that has moved off it becomes available as a
  // target.
  tile->cantBeTarget = false;
}

// Follows the target. If it disappears, the trail flies to its last known position.
Routine QVDestroyEffect_BezierCrystalBomb::Fly(Ref<SceneObject> trail, Ref<SceneObject> target) {
  const vec3 from = trail->Place().Position();
  vec3 to = target->Place().Position();
  // The height is added to each component of the scale: a trail of scale 2 with a height of -1
  // shrinks to 1.
  const vec3 landed = trail->Place().LocalScale(), risen = landed + takeOffHeight;
  co_await ScaleTo(trail, risen, takeOffTime).Ease(takeOffEase);
  co_await Seconds(rechargingPause);

  const Leap leap(from);
  for (float fraction = 0; fraction < 1;) {
    // The cap makes the last step land exactly on 1, which puts the trail at the end of the path
    // and ends the loop. With a travel time of 1 second and frames of 0.4 seconds, the fractions
    // are 0.4, 0.8 and 1.
    fraction = std::min(fraction + trail->FrameTime() / effectTravelTime, 1.0f);
    if (target) to = target->Place().Position();
    const auto [place, closeness] = leap.At(customEase.At(fraction), to);
    trail->Place().SetPosition(place);
    // The trail keeps its risen scale for the first half of the time and then returns to its
    // landed scale: the blend is 0 at fraction 0.5, 0.5 at 0.75 and 1 at the end. It uses the
    // plain fraction, not the eased one.
    trail->Place().SetLocalScale(glm::mix(risen, landed, std::max(2 * fraction - 1, 0.0f)) * closeness);
    co_await NextFrame();
  }
  SpawnAndLaunchImpactEffect(to);
  RequestSFX(2);
}

// ---- Straight flight ----

void QVDestroyEffect_BasicCrystalBomb::Describe(ClassDescription& is) {
  using Effect = QVDestroyEffect_BasicCrystalBomb;
  is.Extends<AbstractQVDestroyEffect_CrystalBomb>();
  is.Named("QVDestroyEffect_BasicCrystalBomb");
  is.Field("delayBeforeTravel", &Effect::delayBeforeTravel);
  is.Field("effectTravelSpeed", &Effect::effectTravelSpeed);
  is.Field("travelScaleMultiplier", &Effect::travelScaleMultiplier);
  is.Field("firstStageEase", &Effect::firstStageEase);
  is.Field("easeForTrail", &Effect::easeForTrail);
  is.Field("attractTileDuration", &Effect::attractTileDuration);
}

Routine QVDestroyEffect_BasicCrystalBomb::MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject> lock,
                                                              Ref<SceneObject> trail) {
  freeze.StartShaking(*target, vibrateTime, shakeAmount);
  // This isn't awaited, so the scaling runs during the delay below, which lasts just as long.
  ScaleTo(trail, trail->Place().LocalScale() * travelScaleMultiplier, delayBeforeTravel);
  co_await Seconds(delayBeforeTravel);
  // If the target vanished during the delay, there is nothing to aim at, and CountFlight clears
  // up.
  if (!target) co_return;
  const vec3 aim = target->Place().Position();
  // The aim is read once, so this flight doesn't follow a target that moves later. From (0, 0) to
  // a target at (3, 4) the heading is (0.6, 0.8), so the exit is at (9, 12).
  const vec3 exit = aim + vec3(Heading(Place().Position(), aim) * OVERSHOOT, 0);
  co_await MoveTo(trail, aim, AtSpeed(effectTravelSpeed)).Ease(firstStageEase);
  // The lock disappears on arrival, while the trail still has the stretch to the exit ahead of it.
  if (lock) lock->Destroy();
  if (target) {
    AttractTileFromBoard(*target, *trail);
    RequestSFX(2);
  }
  co_await MoveTo(trail, exit, AtSpeed(effectTravelSpeed)).Ease(easeForTrail);
}

Routine QVDestroyEffect_BasicCrystalBomb::MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece>,
                                                                             Ref<SceneObject>,
                                                                             Ref<SceneObject>) {
  co_await NextFrame();
  LogError("Not implemented override of method for this class");
}

void QVDestroyEffect_BasicCrystalBomb::AttractTileFromBoard(AbstractTile& target, SceneObject& trail) {
  freeze.StopShaking(target);
  ReleaseClaim(target);
  // Look up the drawing before the tile is destroyed. The copy below takes its sprite and sorting
  // from it.
  const auto* drawing = target.Model() ? target.Model()->FindInTree<SpriteRenderer>() : nullptr;
  DestroyTile(target);
  BlockerTile::TryToColateralHitBlockers(target.BoardPiece(), &target, DestroyEffectType());
  // Do nothing if the target stays on the board, such as a blocker with layers left or a power tile that is
  // going off.
  if (!target.IsGone() || !drawing) return;
  target.Graphics()->ClearDestroyRenderer();
  SceneObject& copy = GetWorld().NewObject("Dragged", &Object());
  // The copy shares the trail's layer but keeps the tile's sorting layer, one step higher in
  // order: 5 becomes 6.
  copy.layer = trail.layer;
  copy.Place().SetPosition(target.Place().Position());
  auto& picture = copy.Add<SpriteRenderer>();
  picture.sprite = drawing->sprite;
  picture.sortingLayer = drawing->sortingLayer;
  picture.order = drawing->order + 1;
  Start(Drag(copy, trail));
}

Routine QVDestroyEffect_BasicCrystalBomb::Drag(Ref<SceneObject> copiedTileGraphics, Ref<SceneObject> trail) {
  co_await FlyStraight(copiedTileGraphics, trail, attractTileDuration);
  // The trail may have ended before the copy caught up with it. If it is still there, the copy
  // becomes its child and moves on with it.
  if (trail)
    copiedTileGraphics->SetParent(trail.Get());
  else
    copiedTileGraphics->Destroy();
}

}  // namespace qv
