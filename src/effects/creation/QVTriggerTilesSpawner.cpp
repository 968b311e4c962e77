/*
 * Animates the creation of a power tile with copies of the matched tiles, since the originals are
 * destroyed meanwhile. Preparation closes the cells, the copies take off, and once the power tile
 * exists a routine waits for them to land and reopens the cells. `fakeTilesCounter` and
 * `affectedPieces` belong to the whole spawner, so when matches overlap, the cells stay closed
 * until the copies of all of them have landed.
 */
#include "effects/creation/QVTriggerTilesSpawner.h"

#include <cmath>

#include "board/AbstractTile.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardPiece.h"
#include "core/LevelHolds.h"
#include "effects/tags/TileIncremented.h"
#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr int IN_FRONT = 5;

}  // namespace

void QVTriggerTilesSpawner::Describe(ClassDescription& is) {
  is.Extends<TriggerTilesSpawner>();
  is.Named("QVTriggerTilesSpawner");
  is.Field("tileAnimDuration", &QVTriggerTilesSpawner::tileAnimDuration);
  is.Field("tileAnimScaleMultiplier", &QVTriggerTilesSpawner::tileAnimScaleMultiplier);
  is.Field("tileAnimEaseCurve", &QVTriggerTilesSpawner::tileAnimEaseCurve);
}

void QVTriggerTilesSpawner::PrepareTilesForTriggerCreation(const MatchesFinder::Group& tiles) {
  for (const Ref<AbstractTile>& tile : tiles) {
    if (!tile) continue;
    if (tile->Graphics()) tile->Graphics()->ClearDestroyRenderer();
    auto* piece = dynamic_cast<Match3BoardPiece*>(tile->BoardPiece());
    if (!piece) continue;
    // The base class prepares pending matches again whenever another match is destroyed. The
    // lookup adds an empty hold for a new piece, and the check keeps an existing one from being
    // taken twice.
    Hold& closed = affectedPieces[piece];
    if (!closed.IsHolding()) closed = Hold(piece->fallLocks, this);
  }
}

// ---- Animation ----

void QVTriggerTilesSpawner::SpawnFakeTilesAndAnimate(const SpawnAction& action) {
  const vec3 goal = action.tile->Place().Position();
  for (const Ref<AbstractTile>& tile : action.tile->matchedWithTiles) {
    if (!tile || !tile->Model()) continue;
    const int distance = static_cast<int>(std::lround(glm::distance(tile->Place().Position(), goal)));
    // Copies that start nearer to the goal are drawn in front: distance 0 gives 5 and distance 2
    // gives 3.
    SceneObject& copy = CopyLook(*tile->Model(), IN_FRONT - distance);
    ++fakeTilesCounter;
    if (tileAnimScaleMultiplier != 1)
      ScaleTo(copy, copy.Place().LocalScale() * tileAnimScaleMultiplier, tileAnimDuration)
          .Ease(tileAnimEaseCurve);
    // The counter drops even if the copy is already gone, because the waiting routine ends only at
    // zero.
    MoveTo(copy, goal, tileAnimDuration)
        .Ease(tileAnimEaseCurve)
        .Then(this, [this, flown = Ref<SceneObject>(copy)] {
          if (flown) flown->Destroy();
          --fakeTilesCounter;
        });
  }
}

SceneObject& QVTriggerTilesSpawner::CopyLook(const SceneObject& model, int order) const {
  SceneObject& copy = GetWorld().NewObject(model.name, EffectsPool());
  copy.Place().SetPosition(model.Place().Position());
  for (const SpriteRenderer* picture : model.FindAllInTree<SpriteRenderer>()) {
    if (picture->Object().FindInParents<TileIncremented>()) continue;  // skip value tags
    SceneObject& part = GetWorld().NewObject(picture->Object().name, &copy);
    part.layer = picture->Object().layer;
    part.Place().SetPosition(picture->Place().Position());
    part.Place().SetRotation(picture->Place().Rotation());
    // The parts hang directly under the copy, so the world scale stands in for the scales of the
    // model's inner parents.
    part.Place().SetLocalScale(picture->Place().Scale());
    auto& copied = static_cast<SpriteRenderer&>(part.AddCopy(*picture));
    copied.SetSortingLayer("TileFront");
    // Adding to the sprite's own order keeps the layering within the tile.
    copied.order += order;
  }
  return copy;
}

// ---- Power tile ----

AbstractTile* QVTriggerTilesSpawner::SpawnTile(const SpawnAction& action) {
  AbstractTile* made = TriggerTilesSpawner::SpawnTile(action);
  // Started even when no tile was made, because the routine also reopens the cells.
  Start(WaitForAnimationToStartMovingSpawnedTile(made));
  return made;
}

Routine QVTriggerTilesSpawner::WaitForAnimationToStartMovingSpawnedTile(Ref<AbstractTile> tile) {
  // Both locks are local to the routine, so they last until the final copy has landed.
  Hold unstableBoard(LevelHolds::unstableBoard, this);
  TileLock lock;
  if (tile) lock = TileLock(*tile, {TileAbility::FALL, TileAbility::BE_MOVED}, this);
  while (fakeTilesCounter > 0) co_await NextFrame();
  affectedPieces.clear();
}

void QVTriggerTilesSpawner::HandleNothingPending() {
  // Copies still in flight keep the cells closed.
  if (fakeTilesCounter == 0) affectedPieces.clear();
}

}  // namespace qv
