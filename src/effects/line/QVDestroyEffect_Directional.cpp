/*
 * Runs a line-clearing effect from launch to finish. InitAndLaunchEffect closes the pieces along
 * the line, then starts one routine that finishes the line tile and another that ends the effect.
 * Meanwhile EachPhysicsStep stretches the trigger volumes, and the tiles that enter them are
 * broken, added to tilesToDestroy and destroyed after a delay. That list ties the parts together:
 * WaitForEnd doesn't finish the effect until it is empty, and Abort removes the tiles left in it.
 */
#include "effects/line/QVDestroyEffect_Directional.h"

#include <algorithm>

#include "board/Match3BoardPiece.h"
#include "effects/base/AbstractEffectsController.h"
#include "effects/base/TilesTriggerListener.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Indices into Match3BoardPiece::Neighbors.
constexpr std::size_t ABOVE = 0, RIGHT = 2, BELOW = 4, LEFT = 6;

// Returns the tile's piece, or the piece that it is falling to.
Match3BoardPiece* PieceOf(const AbstractTile& tile) {
  if (tile.BoardPiece()) return dynamic_cast<Match3BoardPiece*>(tile.BoardPiece());
  return tile.gravity ? tile.gravity->GetDestinationPiece() : nullptr;
}

}  // namespace

void QVDestroyEffect_Directional::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Named("QVDestroyEffect_Directional");
  is.Field("graphicEffectPrefab", &QVDestroyEffect_Directional::graphicEffectPrefab);
  is.Field("effectDuration", &QVDestroyEffect_Directional::effectDuration);
  is.Field("tileDestructionDelay", &QVDestroyEffect_Directional::tileDestructionDelay);
  is.Field("collidersMovementSpeed", &QVDestroyEffect_Directional::collidersMovementSpeed);
  is.Field("triggerListenerA", &QVDestroyEffect_Directional::triggerListenerA);
  is.Field("triggerListenerB", &QVDestroyEffect_Directional::triggerListenerB);
}

void QVDestroyEffect_Directional::WhenCreated() {
  QVDestroyEffect::WhenCreated();
  // Both volumes share one handler and are used without a null check, so the prefab must set both.
  for (const Ref<TilesTriggerListener>& volume : {triggerListenerA, triggerListenerB}) {
    volume->OnTileEntered = [this](AbstractTile& tile) { OnTileEnteredDirectionalTrigger(tile); };
    NotifyDetectors(*volume);
  }
}

void QVDestroyEffect_Directional::InitAndLaunchEffect(AbstractTile* owner,
                                                      const EffectParameters& parameters) {
  auto* tile = dynamic_cast<DirectionalDestroyTile*>(owner);
  if (!tile) {
    LogError("[QVDestroyEffect_Directional] must be triggered by a line tile");
    return Finish();
  }
  SetOwner(*tile, CellOf(*tile));
  // Must be set before CloseLine, which picks its two directions by it. Any angle other than 0
  // counts as a column.
  dir = parameters.angle == 0 ? 0 : 1;
  Place().SetLocalAngles({0, 0, parameters.angle});
  CloseLine(*tile);
  ShowGraphic(graphicEffectPrefab);
  // The direction is passed explicitly because the tile's own one can be Cross when it is half of
  // a pair.
  for (auto* controller : Object().FindAll<AbstractEffectsController>())
    controller->InitComponent(*tile, dir == 1 ? Direction::Vertical : Direction::Horizontal);
  tile->dontLaunchEffect = true;
  HoldMatch();
  RequestSFX(0);
  isGrowing = true;
  Start(FinishOwnerAfterDelay());
  Start(WaitForEnd());
}

void QVDestroyEffect_Directional::CloseLine(const DirectionalDestroyTile& tile) {
  Match3BoardPiece* centre = PieceOf(tile);
  if (!centre) return;
  // Closes the centre, then walks from neighbour to neighbour on both sides until there is no
  // further piece.
  freeze.Close(*centre);
  auto closeFrom = [&](std::size_t side) {
    for (Match3BoardPiece* piece = centre->Neighbors()[side].Get(); piece;
         piece = piece->Neighbors()[side].Get())
      freeze.Close(*piece);
  };
  closeFrom(dir == 1 ? ABOVE : RIGHT);
  closeFrom(dir == 1 ? BELOW : LEFT);
}

// ---- Clearing the line ----

void QVDestroyEffect_Directional::EachPhysicsStep() {
  if (!isGrowing) return;
  for (const Ref<TilesTriggerListener>& volume : {triggerListenerA, triggerListenerB}) {
    vec3 scale = volume->Place().LocalScale();
    scale.x += collidersMovementSpeed * GetWorld().clock.physicsStep;
    volume->Place().SetLocalScale(scale);
  }
}

void QVDestroyEffect_Directional::OnTileEnteredDirectionalTrigger(AbstractTile& tile) {
  if (!IsInReach(tile) || !tile.Can(TileAbility::BE_DESTROYED)) return;
  // A tile that was already broken is skipped here, so that it isn't queued for destruction a
  // second time.
  const bool isBrokenNow = tile.BreakGem(false);
  // Other line tiles go off even if something else has already broken them.
  if (!isBrokenNow && !TileKind::IsDirectional(tile.tileType)) return;
  if (auto* powerTile = dynamic_cast<TriggerTile*>(&tile)) powerTile->destroyColor = destroyColor;
  // A falling tile has its destination piece closed, which may lie outside the line that CloseLine
  // covered.
  if (Match3BoardPiece* piece = PieceOf(tile)) freeze.Close(*piece);
  freeze.Lock(tile, {TileAbility::FALL, TileAbility::BE_TARGETED});
  Claim(tile);
  tilesToDestroy.push_back(tile);
  Start(DestroyAfterDelay(tile));
}

// Takes the Ref by value, so that the routine keeps its own copy while it waits. The tile may be
// gone by then, but its claim and its list entry must still be removed, or WaitForEnd would never
// finish.
Routine QVDestroyEffect_Directional::DestroyAfterDelay(Ref<AbstractTile> tile) {
  co_await Seconds(tileDestructionDelay);
  if (tile) DestroyTile(*tile);
  ReleaseClaim(tile);
  tilesToDestroy.erase(std::ranges::find(tilesToDestroy, tile));
}

Routine QVDestroyEffect_Directional::FinishOwnerAfterDelay() {
  co_await Seconds(tileDestructionDelay);
  FinishOwner();
}

Routine QVDestroyEffect_Directional::WaitForEnd() {
  // With the default times, a tile reached at 0.75 s is destroyed at about 0.95 s, so the effect
  // outlasts its 0.8 s of growth.
  co_await Seconds(effectDuration);
  isGrowing = false;
  while (!tilesToDestroy.empty()) co_await NextFrame();
  RequestSFX(1);
  Finish();
}

void QVDestroyEffect_Directional::Abort() {
  QVDestroyEffect::Abort();
  // These tiles are broken but not yet destroyed.
  for (const Ref<AbstractTile>& tile : tilesToDestroy)
    if (tile) RemoveQuietly(*tile);
}

}  // namespace qv
