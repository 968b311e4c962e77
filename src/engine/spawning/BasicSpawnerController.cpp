/*
 * Tracks the tiles on the board whose types appear in spawnRule, and opens spawning again when the
 * limits leave room. The list is filled when a level loads, grows with spawn events and shrinks as
 * tiles are destroyed. canSpawn joins the two ends: a request sets it and the arrival of a
 * matching tile clears it, so a further request has to wait until the last one has been met.
 */
#include "engine/spawning/BasicSpawnerController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void BasicSpawnerController::Describe(ClassDescription& is) {
  is.Named("BasicSpawnerController");
  is.Field("spawnRule", &BasicSpawnerController::spawnRule);
  is.Field("ammountTilesToSpawn", &BasicSpawnerController::ammountTilesToSpawn);
  is.Field("maxTilesOnBoard", &BasicSpawnerController::maxTilesOnBoard);
  is.Field("spawnersAllowed", &BasicSpawnerController::spawnersAllowed);
}

void BasicSpawnerController::WhenCreated() {
  Match3Logic::OnLevelLoaded.Subscribe(this, &BasicSpawnerController::HandleOnLevelLoaded);
  TileSpawnerBehavior::OnSpawnedTile.Subscribe(this, &BasicSpawnerController::HandleOnSpawnedTile);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &BasicSpawnerController::HandleOnAnyTileDestroyed);
}

// Only the type is compared, so a tile counts whatever its colour.
bool BasicSpawnerController::IsOfTheKind(const AbstractTile& tile) const {
  return std::ranges::count(spawnRule.ruleEntries, tile.tileType, &RuleEntry::RuleTileType) > 0;
}

// ---- Counting ----

void BasicSpawnerController::HandleOnLevelLoaded() {
  // Tiles found at load count towards maxTilesOnBoard but not towards spawnedTiles, so they use up
  // none of ammountTilesToSpawn.
  tilesOnBoard.clear();
  for (AbstractTile* tile : Match3Manager::Instance()->GetBoardData()->GetAllTilesInBoard())
    if (IsOfTheKind(*tile)) tilesOnBoard.push_back(tile);
}

void BasicSpawnerController::HandleOnSpawnedTile(AbstractTile& tile) {
  if (!IsOfTheKind(tile)) return;
  ++spawnedTiles;
  canSpawn = false;
  tilesOnBoard.push_back(tile);
}

void BasicSpawnerController::HandleOnAnyTileDestroyed(AbstractTile& tile) {
  // The lambda keeps a Ref, so that TileDestroyed can still read the tile's type once the tile
  // itself is gone.
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(
      this, [this, gone = Ref<AbstractTile>(tile)] { TileDestroyed(gone); });
}

void BasicSpawnerController::TileDestroyed(const Ref<AbstractTile>& tile) {
  // The destroyed tile is still counted here. If maxTilesOnBoard had been reached, the next tile is therefore
  // only requested when another tile is destroyed.
  if (!canSpawn && spawnedTiles < ammountTilesToSpawn && GetSpawnedTilesCount() < maxTilesOnBoard) {
    canSpawn = true;
    SetAllSpawnersSpecialSpawnRule();
  }
  // The tile is erased before the event, so a listener that calls GetSpawnedTilesCount gets the
  // reduced number. Tiles of other types are not in the list and raise nothing.
  if (std::erase(tilesOnBoard, tile) > 0) OnTargetTileDestroyed(tile.GetEvenIfDestroyed()->tileType);
}

// ---- Requesting the next tile ----

void BasicSpawnerController::SetAllSpawnersSpecialSpawnRule() {
  for (const Ref<Match3BoardPiece>& piece : Match3Manager::Instance()->logic->tileSpawners) {
    auto* spawner = piece ? piece->Object().Find<TileSpawnerBehavior>() : nullptr;
    if (!spawner) continue;
    // Either assignment below replaces everything the spawner accepted from the shared queue so
    // far, including entries from AddSpecialSpawnRule. A spawner that is not allowed gets its own
    // first normal rule instead, or keeps what it had if it has none.
    const bool isAllowed = spawnersAllowed.empty() || std::ranges::count(spawnersAllowed, piece) > 0;
    if (isAllowed)
      spawner->specialSpawnRule = spawnRule;
    else if (!spawner->tileSpawnRules.empty())
      spawner->specialSpawnRule = *spawner->tileSpawnRules.front();
  }
}

}  // namespace qv
