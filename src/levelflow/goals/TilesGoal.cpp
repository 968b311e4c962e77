/*
 * Supplies what goals about tiles have in common: pictures, progress data for display and the test
 * of whether a tile counts. All of it is derived from the list of entries, in which each entry
 * selects tiles either by colour or by type.
 */
#include "levelflow/goals/TilesGoal.h"

#include "board/AbstractTile.h"
#include "data/catalogues/TileTypeAsset.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

void TilesGoal::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Field("destroyTiles", &TilesGoal::destroyTiles);
}

const Sprite* TilesGoal::GetThumbnail(int index) const {
  // An index outside the list gives null, as does an entry without a picture.
  if (index < 0 || index >= static_cast<int>(destroyTiles.size())) return nullptr;
  const std::string& picture = destroyTiles[static_cast<std::size_t>(index)].specificTileThumbnail.name;
  return picture.empty() ? nullptr : Resources::All().Find<Sprite>(picture);
}

std::vector<GoalData> TilesGoal::GetCondition() {
  GoalData data;
  // The data points into destroyTiles rather than copying it, so adding or removing entries can
  // leave these pointers dangling. All entries go into one GoalData.
  for (DestroyTilesPair& entry : destroyTiles) data.entries.push_back(&entry);
  return {data};
}

WinConditionStatusData TilesGoal::GetWinConditionStatus() const {
  WinConditionStatusData status;
  for (const DestroyTilesPair& entry : destroyTiles)
    status.push_back({.isTile = true,
                      .isByColor = entry.isByColor,
                      .tileData = entry.isByColor ? entry.tileColor : entry.tileType,
                      .remaining = entry.Pending()});
  return status;
}

bool TilesGoal::IsMatching(const AbstractTile& tile, const DestroyTilesPair& entry) {
  if (!entry.isByColor) return tile.tileType == entry.tileType;
  // A MetalGemBlocker has the same colour as the gem inside it, but only the gem counts.
  return tile.canHaveColor && tile.tileColor == entry.tileColor &&
         tile.tileType != TileTypeAsset::Get().GetTileByName("MetalGemBlocker");
}

float TilesGoal::FractionOf(int done, int whole) {
  // Avoids a division by zero. For example, 3 of 4 gives 0.75.
  return whole > 0 ? static_cast<float>(done) / static_cast<float>(whole) : 1;
}

}  // namespace qv
