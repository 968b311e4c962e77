/*
 * Counts certain tile types whenever the board has settled and, if few enough are left, swaps
 * ordinary tiles for entries of tilesToSpawn. LaunchLogic draws how many entries to process, and
 * GetTilesToInstantiateOn finds the tiles that each entry may replace. Created tiles are kept in
 * reservedTiles, which excludes them from later choices. The work is done on the active board, so
 * there must be one.
 */
#include "engine/spawning/SpecificTileInstantiatorController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

void SpawnTileInRange::Describe(ClassDescription& is) {
  is.Field("tileType", &SpawnTileInRange::tileType);
  is.Field("tileColor", &SpawnTileInRange::tileColor);
  is.Field("rangeOriginRow", &SpawnTileInRange::rangeOriginRow);
  is.Field("rangeOriginCol", &SpawnTileInRange::rangeOriginCol);
  is.Field("rangeEndRow", &SpawnTileInRange::rangeEndRow);
  is.Field("rangeEndCol", &SpawnTileInRange::rangeEndCol);
}

void SpecificTileInstantiatorController::Describe(ClassDescription& is) {
  using Self = SpecificTileInstantiatorController;
  is.Named("SpecificTileInstantiatorController");
  is.Field("tileTypesToCount", &Self::tileTypesToCount);
  is.Field("minAmmountOfTilesBeforeSpawning", &Self::minAmmountOfTilesBeforeSpawning);
  is.Field("minTilesToSpawnRange", &Self::minTilesToSpawnRange);
  is.Field("maxTilesToSpawnRange", &Self::maxTilesToSpawnRange);
  is.Field("tilesToSpawn", &Self::tilesToSpawn);
}

void SpecificTileInstantiatorController::InitComponent() {
  Match3Logic::OnStableBoard.Subscribe(this, &SpecificTileInstantiatorController::HandleOnStableBoard);
}

void SpecificTileInstantiatorController::HandleOnStableBoard() {
  int left = 0;
  // The limit applies to the sum over all types. With a limit of 2, counts of 1 and 1 start the
  // spawning, but 1 and 2 do not. A type that is listed twice is counted twice.
  for (int type : tileTypesToCount) left += TileTypeCount(type);
  if (left <= minAmmountOfTilesBeforeSpawning) LaunchLogic();
}

int SpecificTileInstantiatorController::TileTypeCount(int type) const {
  return static_cast<int>(
      Match3BoardRenderer::Active()->GetBoardData().GetAllTilesOfTypeInBoard(type).size());
}

void SpecificTileInstantiatorController::LaunchLogic() {
  Random& random = GetWorld().random;
  // The + 1 is there so that maxTilesToSpawnRange itself can be drawn.
  const int drawn = random.Range(minTilesToSpawnRange, maxTilesToSpawnRange + 1);
  // Drawing 5 with 3 entries processes 3. A negative draw has to become 0 before the cast, which
  // would otherwise turn it into a huge unsigned number.
  const auto count = std::min(static_cast<std::size_t>(std::max(drawn, 0)), tilesToSpawn.size());
  // Entries are taken in order from the front. One that finds no place is skipped without a
  // substitute, so fewer tiles than drawn may appear.
  for (std::size_t i = 0; i < count; ++i) {
    const SpawnTileInRange& wanted = tilesToSpawn[i];
    const std::vector<AbstractTile*> places = GetTilesToInstantiateOn(wanted);
    if (places.empty()) {
      LogNote("No possible tile to spawn on the defined range");
      continue;
    }
    AbstractTile& old = *random.Pick(places);
    // The position is read while the old tile is still in place, because the new tile must go to
    // the same cell.
    const BoardCoord place = old.Position();
    old.RemoveAtOnce();
    AbstractTile* made =
        Match3BoardRenderer::Active()->SpawnSpecificTileAt(place, wanted.tileType, wanted.tileColor);
    if (made) reservedTiles.push_back(made);
  }
}

std::vector<AbstractTile*> SpecificTileInstantiatorController::GetTilesToInstantiateOn(
    const SpawnTileInRange& wanted) const {
  const BoardZone zone{wanted.rangeOriginRow, wanted.rangeOriginCol, wanted.rangeEndRow, wanted.rangeEndCol};
  auto tiles = Match3BoardRenderer::Active()->GetBoardData().GetAllTilesOfTypeInBoard(TileKind::NORMAL);
  // The test against reservedTiles matters even within one launch: if an entry creates an ordinary
  // tile, the next entry with an overlapping range could otherwise replace it at once.
  std::erase_if(tiles, [&](AbstractTile* tile) {
    return !zone.Contains(tile->Position()) || !tile->Can(TileAbility::BE_TARGETED) ||
           !tile->Can(TileAbility::BE_DESTROYED) || tile->IsDestroying() ||
           std::ranges::count(reservedTiles, tile) > 0;
  });
  return tiles;
}

}  // namespace qv
