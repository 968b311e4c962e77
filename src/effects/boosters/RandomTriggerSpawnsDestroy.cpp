/*
 * Replaces the tapped tile and some random normal tiles with power tiles drawn by weight.
 * InitAndLaunchEffect starts at once on a valid owner; otherwise it subscribes to the tap event,
 * and HandleTap starts the effect on a valid tapped tile. Both paths meet in LaunchEffect, which
 * calls SpawnTileOnTile for the tapped tile first, then for tiles picked from a pool, and finishes
 * in the same call. IsValidTile decides for the owner, the tapped tile and the pool alike.
 */
#include "effects/boosters/RandomTriggerSpawnsDestroy.h"

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "board/spawning/TileSpawnRule.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/HintsController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void ToSpawnTilesAndWeights::Describe(ClassDescription& is) {
  is.Field("tileType", &ToSpawnTilesAndWeights::tileType);
  is.Field("weight", &ToSpawnTilesAndWeights::weight);
}

void RandomTriggerSpawnsDestroy::Describe(ClassDescription& is) {
  using Effect = RandomTriggerSpawnsDestroy;
  is.Extends<QVDestroyEffect>();
  is.Named("RandomTriggerSpawnsDestroy");
  is.Field("typesAndWeights", &Effect::typesAndWeights);
  is.Field("useReplacedColor", &Effect::useReplacedColor);
  is.Field("numberOfSpawns", &Effect::numberOfSpawns);
  is.Field("spawnGraphicPrefab", &Effect::spawnGraphicPrefab);
}

void RandomTriggerSpawnsDestroy::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  ownerTile = owner;
  if (IsValidTile(owner)) return LaunchEffect(*owner);
  TobrinInputManager::Instance()->Tap.Subscribe(this, &RandomTriggerSpawnsDestroy::HandleTap);
}

// Accepts only normal tiles and power tiles, because goals would never count a blocker or a collectable that
// was replaced.
bool RandomTriggerSpawnsDestroy::IsValidTile(const AbstractTile* tile) const {
  return tile && (tile->tileType == TileKind::NORMAL || tile->isTrigger) && tile->BoardPiece() &&
         IsInReach(*tile) && tile->CanBeTarget() && tile->Can(TileAbility::BE_DESTROYED) &&
         !tile->IsDestroying() && !tile->IsMoving() && !tile->isTileSwitching && !tile->IsMatched();
}

void RandomTriggerSpawnsDestroy::HandleTap(const FingerRecord& finger) {
  AbstractTile* tile = BoardTouch::IsForBoard(*finger) ? BoardTouch::TileOf(*finger) : nullptr;
  if (IsMarkedForDestruction() || !IsValidTile(tile)) return;
  LaunchEffect(*tile);
}

void RandomTriggerSpawnsDestroy::LaunchEffect(AbstractTile& tappedTile) {
  std::vector<AbstractTile*> pool = ActiveBoardData()->GetAllTilesOfTypeInBoard(TileKind::NORMAL);
  // The tapped tile is left out because it is converted separately; otherwise it could be picked
  // again after its removal.
  std::erase_if(pool, [&](const AbstractTile* tile) { return tile == &tappedTile || !IsValidTile(tile); });
  if (const Ref<HintsController>& hints = Match3Manager::Instance()->hintsController) hints->StopHintTiles();
  SpawnTileOnTile(tappedTile);
  // Starts at 1 because the tapped tile is the first spawn: with numberOfSpawns at 3, two more
  // tiles are picked. If the pool runs dry, the remaining rounds only log.
  for (int i = 1; i < numberOfSpawns; ++i) {
    if (pool.empty()) {
      LogError("There is no valid tile to spawn the triggers on top");
      continue;
    }
    SpawnTileOnTile(*GetWorld().random.PickAndRemove(pool));
  }
  Finish();
}

void RandomTriggerSpawnsDestroy::SpawnTileOnTile(AbstractTile& tile) {
  Match3BoardRenderer& board = *tile.BoardPiece()->BoardRenderer();
  int color = tile.tileColor;
  // A tile with colour 0 gets a random colour even if useReplacedColor is set.
  if (!useReplacedColor || color == 0)
    color = RuleEntry::genericColors.at(
        static_cast<std::size_t>(GetWorld().random.Range(0, board.maximumNumBoardColors)));
  // The old tile is removed only after the new one has been spawned, so a failed spawn leaves it
  // in place.
  if (!board.SpawnSpecificTileAt(tile.Position(), TypeSelector(), color)) return;
  ShowOnBoard(spawnGraphicPrefab, tile.Place().Position());
  tile.RemoveAtOnce();
}

// Adds up the weights until the running total reaches the drawn number. With weights 1 and 3, a
// draw of 2.5 out of 4 passes the first entry (total 1) and stops at the second (total 4). The
// list must not be empty, because at(0) would throw.
int RandomTriggerSpawnsDestroy::TypeSelector() const {
  float sum = 0;
  for (const ToSpawnTilesAndWeights& entry : typesAndWeights) sum += entry.weight;
  const float drawn = GetWorld().random.Range(0.0f, sum);
  float total = 0;
  for (const ToSpawnTilesAndWeights& entry : typesAndWeights)
    if ((total += entry.weight) >= drawn) return entry.tileType;
  LogError("TypeSelector has failed, sending default type");
  return typesAndWeights.at(0).tileType;
}

}  // namespace qv
