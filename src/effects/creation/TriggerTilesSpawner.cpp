/*
 * Turns a match into a pending action and later into a power tile. HandleOnDestroyMatch records
 * the action while the tiles still exist, HandleOnAnyTileDestroyed picks it up when the chosen
 * tile dies, and SpawnTile runs through the turn director's lock. `spawnActions` links these
 * steps, and an action leaves it either there or in Forget.
 */
#include "effects/creation/TriggerTilesSpawner.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "data/catalogues/ActionTables.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "tiles/BombTile.h"

namespace qv {

void TriggerTilesSpawner::Describe(ClassDescription& is) {
  is.Named("TriggerTilesSpawner");
  is.Field("assetPossibleCombinations", &TriggerTilesSpawner::assetPossibleCombinations);
}

void TriggerTilesSpawner::InitComponent() {
  // Cleared so that a repeated initialisation does not double the shapes. They keep the order of
  // the asset, which is their priority.
  possibleCombinationsSpawners.clear();
  if (assetPossibleCombinations)
    for (const SimpleAction& shape : assetPossibleCombinations->simpleActions) {
      if (auto known = ClassRegistry<AbstractActionForCombinations>::All().Create(shape.action))
        possibleCombinationsSpawners.push_back(std::move(known));
      else
        LogError("[TriggerTilesSpawner] unknown match shape {}", shape.action);
    }
  Match3Logic::OnDestroyMatch.Subscribe(this, &TriggerTilesSpawner::HandleOnDestroyMatch);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &TriggerTilesSpawner::HandleOnAnyTileDestroyed);
  AbstractTile::OnAnyTileGameObjDestroyed.Subscribe(this, &TriggerTilesSpawner::Forget);
}

// ---- Before a match is destroyed ----

void TriggerTilesSpawner::HandleOnDestroyMatch(const MatchesFinder::Group& match) {
  // A single tile that cannot spawn triggers rules out the whole match.
  if (std::ranges::any_of(match, [](auto& tile) { return tile && !tile->canSpawnTriggers; })) return;
  const std::optional<SpawnAction> action = CheckForSpawnPatterns(match);
  // This covers pending actions of earlier matches too, even if the current match earned nothing,
  // so overrides must cope with repeated calls for the same tiles.
  for (const SpawnAction& pending : spawnActions)
    if (pending.tile) PrepareTilesForTriggerCreation(pending.tile->matchedWithTiles);
  if (action) SpawnFakeTilesAndAnimate(*action);
}

std::optional<SpawnAction> TriggerTilesSpawner::CheckForSpawnPatterns(const MatchesFinder::Group& match) {
  // The first shape that fits wins. A tile in a row of four and a column of three has counts 3 and
  // 2, which suit both a bomb and a line tile, so the list order decides.
  for (const auto& shape : possibleCombinationsSpawners) {
    std::optional<SpawnAction> action = shape->CheckCombination(match);
    if (!action) continue;
    // One tile moved by the player is enough. The code below relies on a returned action having a
    // tile.
    action->isCreatedByUser =
        std::ranges::any_of(match, [](auto& tile) { return tile && tile->movedByInput; });
    action->tile->willSpawnTrigger = true;
    // The power tile takes the bomb's place, so there is no room for a time bomb.
    if (auto* bomb = dynamic_cast<BombTile*>(action->tile.Get())) bomb->spawnTimeBomb = false;
    spawnActions.push_back(*action);
    return action;
  }
  return std::nullopt;
}

// ---- When the tile is destroyed ----

void TriggerTilesSpawner::HandleOnAnyTileDestroyed(AbstractTile& tile) {
  auto found = std::ranges::find_if(spawnActions, [&](auto& action) { return action.tile == &tile; });
  if (found == spawnActions.end()) return;
  // Wait until all tiles that were destroyed in this frame have left the board.
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(
      this, [this, action = *found] { SpawnTile(action); });
  // The callback holds its own copy of the action, so the entry can go now, and Forget will no
  // longer find it.
  spawnActions.erase(found);
}

AbstractTile* TriggerTilesSpawner::SpawnTile(const SpawnAction& action) {
  // The replaced tile has been destroyed by now, but its piece and colour are still read from it.
  AbstractTile& old = *action.tile.GetEvenIfDestroyed();
  AbstractBoardPiece* piece = old.BoardPiece();
  if (!piece || !piece->BoardRenderer()) return nullptr;
  AbstractTile* made =
      piece->BoardRenderer()->SpawnSpecificTileAt(piece->BoardPosition(), action.type, old.tileColor);
  if (!made) return nullptr;
  // Immunity and origin are set before the event, so its listeners see the finished tile.
  made->MakeTemporallyImmune();
  made->isCreatedByPlayer = action.isCreatedByUser;
  OnTriggerTileCreation(*made);
  return made;
}

// A tile that is removed without being destroyed doesn't create a power tile.
void TriggerTilesSpawner::Forget(AbstractTile& tile) {
  // The hook runs only if this call emptied the list, not whenever an unrelated tile disappears.
  const auto forgotten = std::erase_if(spawnActions, [&](auto& action) { return action.tile == &tile; });
  if (forgotten > 0 && spawnActions.empty()) HandleNothingPending();
}

}  // namespace qv
