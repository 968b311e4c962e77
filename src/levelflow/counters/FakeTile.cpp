/*
 * Animates a stand-alone copy of a tile, so that the tile can be destroyed while its picture still
 * flies to a counter or character. The overloads that cross cameras convert the goal into the
 * space of the tile's camera and pass it to CreateFakeTileAndMoveTo. That creates the copy, gives
 * it the tile's looks and starts Fly, which runs the callbacks and both phases of the movement.
 */
#include "levelflow/counters/FakeTile.h"

#include "board/AbstractTile.h"
#include "core/objects/Hierarchy.h"
#include "effects/tags/TileIncremented.h"
#include "engine/flow/BoardSpace.h"
#include "levelflow/LevelCameras.h"
#include "levelflow/counters/OverInterface.h"
#include "platform/animate/Tweens.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

namespace {

// Converts a position in the target camera's view to the one that appears at the same screen position in the
// view of the tile's camera.
vec3 MapToTileCamera(const AbstractTile& tile, vec3 place, const Camera* target) {
  // Goes through viewport coordinates, which both cameras share. Without both cameras, the
  // position is returned unchanged.
  const Camera* own = GetLevelCamera(tile.Object().layer);
  return own && target ? own->ViewportToWorld(target->WorldToViewport(place)) : place;
}

// Returns the tile's own sprite renderer. Skips the renderers of TileIncremented tags, which may be the only
// ones left after a blast.
const SpriteRenderer* DrawingOf(const AbstractTile& tile) {
  for (const SpriteRenderer* part : tile.Object().FindAllInTree<SpriteRenderer>(Search::ALL))
    if (!part->Object().FindInParents<TileIncremented>()) return part;
  return nullptr;
}

}  // namespace

void FakeTile::Describe(ClassDescription& is) { is.Named("FakeTile"); }

void FakeTile::CreateFakeTileAndMoveTo(AbstractTile& origTile, vec3 destPos,
                                       const TweenMoveProperties& properties, Call onStart, Call onFinish) {
  const auto* original = FindTemplate<FakeTile>("templates/effects/FakeTilePrefab");
  // Without the template neither callback runs, so callers must not count a flight before onStart.
  if (!original) return;
  FakeTile& fake = origTile.GetWorld().Instantiate(*original, EffectsPool());
  fake.Place().SetPosition(origTile.Place().Position());
  fake.LookLike(origTile);
  fake.Start(fake.Fly(origTile, destPos, properties, std::move(onStart), std::move(onFinish)));
}

void FakeTile::CreateFakeTileAndMoveBetweenCameras(AbstractTile& origTile, const SceneObject& other,
                                                   const TweenMoveProperties& properties, Call onStart,
                                                   Call onFinish) {
  vec3 goal = MapToTileCamera(origTile, other.Place().Position(), CameraShowing(other));
  // Captures by reference, which is valid only while this function runs. Fly therefore has to call
  // onStart before its first wait.
  const auto start = [&](SceneObject& fake) {
    if (onStart) onStart(fake);
    OverInterface::Show(*fake.Find<SpriteRenderer>(), other);
  };
  CreateFakeTileAndMoveTo(origTile, goal, properties, start, std::move(onFinish));
}

void FakeTile::CreateFakeTileAndMoveBetweenCameras(AbstractTile& origTile, vec3 destPos,
                                                   const TweenMoveProperties& properties, Call onStart,
                                                   Call onFinish) {
  vec3 goal = MapToTileCamera(origTile, destPos, Camera::Main());
  CreateFakeTileAndMoveTo(origTile, goal, properties, std::move(onStart), std::move(onFinish));
}

void FakeTile::LookLike(const AbstractTile& tile) {
  auto* own = Object().Find<SpriteRenderer>();
  const SpriteRenderer* shown = DrawingOf(tile);
  if (shown && shown->sprite) {
    own->sprite = shown->sprite;
    // Keeps the tile's colour but makes the copy fully opaque, even if the tile is already partly
    // transparent.
    own->color = Color(vec3(shown->color), 1);
    own->size = shown->size;
    Place().SetLocalScale(shown->Place().Scale());
    return;
  }
  // Take over the mesh of a 3D tile, because the tile itself is about to be destroyed.
  const auto* mesh = tile.Object().FindInTree<MeshRenderer>();
  // With neither a sprite nor a mesh, the copy keeps the sprite of its template, and an onStart
  // callback can still supply one.
  if (!mesh) return;
  SceneObject& body = mesh->Object();
  body.SetParent(&Object(), false);
  body.Place().SetLocalPosition(vec3(0));
  body.Place().SetLocalScale(vec3(2));
  SetLayerRecursively(body, Object().layer);
  // The mesh replaces the sprite. OverInterface::Show also ignores disabled renderers, so it
  // leaves such a copy alone.
  own->SetEnabled(false);
}

Routine FakeTile::Fly(Ref<AbstractTile> tile, vec3 goal, TweenMoveProperties properties, Call onStart,
                      Call onFinish) {
  {
    // Released at the end of this inner block, so the tile is no longer held by this copy when
    // onFinish runs.
    const Hold busy(tile->flyingCopies, this);
    vec3 size = Place().LocalScale();
    // Start and goal are both flattened to z = 0, so the depth that the camera conversion yields
    // has no effect on the flight.
    vec3 start(vec2(Place().Position()), 0);
    goal.z = 0;
    // The first point lies a fifth of the way along the straight line. From (0, 0) to (10, 5) it
    // is (2, 1). Because the copy leaves from the raised position, (0, -0.5) by default, the path
    // bends.
    std::vector<vec3> path{start + (goal - start) / 5.0f, goal};
    if (onStart) onStart(Object());

    // Not awaited, so the copy grows while it makes the vertical movement.
    ScaleTo(this, size * properties.scaleMultiplier, AtSpeed(properties.scaleSpeed)).Ease(OUT_QUAD);
    vec3 raised = start + vec3(0, properties.scaleUpOffsetPos, 0);
    // The same number serves as a speed or as a time. With the defaults, 0.5 units at speed 1.25
    // take 0.4 seconds, but with speedBased off the movement takes 1.25 seconds.
    TweenTime time =
        properties.speedBased ? AtSpeed(properties.scaleSpeed) : TweenTime(properties.scaleSpeed);
    Tween swelling = MoveTo(this, raised, time).Ease(OUT_QUAD);
    co_await swelling;

    // Shrinks back to the original size while the flight waits for its delay and sets off.
    ScaleTo(this, size, AtSpeed(properties.scaleSpeed)).Ease(IN_QUAD);
    Tween flight = MoveAlong(this, path, SecondsOfFlight(start, properties.moveSpeed, properties.target))
                       .Ease(IN_QUAD)
                       .Delay(properties.moveDelay);
    co_await flight;
  }
  Object().Destroy();
  if (onFinish) onFinish(Object());
}

}  // namespace qv
