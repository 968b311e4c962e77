/*
 * Supplies the clearing steps that the classic effects build on. A trigger volume passes the tiles
 * it touches to Collect, which breaks them and queues them in tilesToDestroy until
 * DestroyAffectedTiles empties the queue. Blast scales its volume with a tween, whereas stretched
 * bands grow in EachPhysicsStep until the list of bands is cleared. Targets of trails bypass the
 * queue and go straight through DestroyTarget.
 */
#include "effects/classic/ClassicEffect.h"

#include "board/Match3BoardRenderer.h"
#include "core/collections/ListExtensions.h"
#include "effects/base/TilesTriggerListener.h"
#include "engine/blockers/BlockerTile.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"
#include "tiles/TriggerTile.h"

namespace qv {

// ---- Trigger volumes ----

Routine ClassicEffect::Blast(Ref<TilesTriggerListener> volume, int rings, float spreadSeconds,
                             float standSeconds) {
  constexpr float CELLS_AT_FIRST = 1.15f;
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  // Set before the volume is activated, so that the first contacts already find a handler.
  volume->OnTileEntered = [this](AbstractTile& tile) {
    if (tile.tileType == TileKind::TIME_BOMB)
      tile.BreakGem(false);
    else
      Collect(tile);
  };
  // Starts slightly larger than one cell: a spacing of 2 units gives a scale of 2.3.
  volume->Place().SetLocalScale(
      {CELLS_AT_FIRST * spacing.horizTileDistance, CELLS_AT_FIRST * spacing.vertTileDistance, 1});
  volume->Object().SetActive(true);
  Swell(*volume, rings, spreadSeconds).Ease(LINEAR);
  co_await Seconds(spreadSeconds + standSeconds);
}

void ClassicEffect::Stretch(TilesTriggerListener& band, float speed) {
  band.OnTileEntered = [this](AbstractTile& tile) { OnTileEnteredBand(tile); };
  band.Object().SetActive(true);
  bands.push_back(band);
  // One speed serves all bands, so a later call also changes the bands that are already growing.
  bandSpeed = speed;
}

void ClassicEffect::EachPhysicsStep() {
  for (const Ref<TilesTriggerListener>& band : bands)
    band->Place().SetLocalScale(band->Place().LocalScale() +
                                vec3(bandSpeed * GetWorld().clock.physicsStep, 0, 0));
}

bool ClassicEffect::Collect(AbstractTile& tile, bool evenIfUnbroken) {
  if (!IsInReach(tile) || !tile.Can(TileAbility::BE_DESTROYED)) return false;
  // BreakGem comes first, so it is called even with evenIfUnbroken and for tiles already in the
  // list. The search then keeps a tile from being queued twice.
  if ((!tile.BreakGem(false) && !evenIfUnbroken) || Contains(tilesToDestroy, Ref<AbstractTile>(tile)))
    return false;
  tilesToDestroy.push_back(tile);
  // A collected power tile takes over this effect's colour before it is destroyed.
  if (auto* powerTile = dynamic_cast<TriggerTile*>(&tile)) powerTile->destroyColor = destroyColor;
  return true;
}

void ClassicEffect::DestroyCollected(AbstractTile& tile) { tile.Destroy(); }

void ClassicEffect::DestroyAffectedTiles() {
  // The list is emptied before the loop starts, so tiles collected during the destruction can't
  // disturb the iteration, and a second call doesn't repeat the work.
  for (const Ref<AbstractTile>& tile : std::exchange(tilesToDestroy, {}))
    if (tile) DestroyCollected(*tile);
}

// ---- Trails ----

Routine ClassicEffect::SpawnTrailsAndSetInMotion(Ref<SceneObject> model,
                                                 std::vector<Ref<AbstractTile>> targets, float seconds) {
  for (const Ref<AbstractTile>& target : targets)
    if (target) SendTrail(model, *target, seconds);
  co_await Seconds(seconds);
}

void ClassicEffect::DestroyTarget(AbstractTile& target) {
  // Done before Destroy, while the target can still name its board piece.
  BlockerTile::TryToColateralHitBlockers(target.BoardPiece(), &target, "");
  target.Destroy();
}

// ---- Owner and partner ----

void ClassicEffect::FinishPartner() {
  // The owner may already have been destroyed when its partner's turn comes, but it still holds
  // the link to the partner.
  const AbstractTile* owner = ownerTile.GetEvenIfDestroyed();
  if (!owner || !owner->theOtherTileSwitched) return;
  if (auto* powerTile = dynamic_cast<TriggerTile*>(owner->theOtherTileSwitched.Get()))
    powerTile->FinishDestruction();
  else
    DestroyTarget(*owner->theOtherTileSwitched);
}

void ClassicEffect::Abort() {
  // These tiles were broken on contact, but the step that would have destroyed them no longer
  // runs.
  for (const Ref<AbstractTile>& tile : tilesToDestroy)
    if (tile && tile->IsBroken()) RemoveQuietly(*tile);
  // A partner that was absorbed by the owner is invisible, so remove it.
  const AbstractTile* owner = ownerTile.GetEvenIfDestroyed();
  AbstractTile* partner = owner ? owner->theOtherTileSwitched.Get() : nullptr;
  if (partner && partner->Model() && !partner->Model()->IsActiveItself()) RemoveQuietly(*partner);
  DestroyEffect::Abort();
}

}  // namespace qv
