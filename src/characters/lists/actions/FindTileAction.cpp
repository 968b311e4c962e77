/*
 * Chooses a tile on the board and passes its cell to later actions through the list's temporal
 * data. FindTiles collects candidates with FindValidTiles, picks one at random, reserves it and
 * stores its column and row. All the searches go through FindByUserDefine, so the excluded zones
 * apply to each of them. The action finishes in the same call in which it is entered, whether or
 * not a tile was found.
 */
#include "characters/lists/actions/FindTileAction.h"

#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "characters/lists/CharacterActions.h"
#include "core/collections/ListExtensions.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void FindTileActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("FindTileAction");
  is.Needs({"tileInfo"});
  is.Field("tileInfo", &FindTileActionData::tileInfo);
  is.Property("excludeZones", &FindTileActionData::WrittenZones, &FindTileActionData::SetZones);
  is.Field("number", &FindTileActionData::number);
  is.Field("priorizePossibleMatches", &FindTileActionData::priorizePossibleMatches);
  is.Field("findTileTypeByWinConditionIfNotExist", &FindTileActionData::findTileTypeByWinConditionIfNotExist);
  is.Field("findNormalTilesIfNotExist", &FindTileActionData::findNormalTilesIfNotExist);
}

std::vector<FindTileActionData::Zone> FindTileActionData::WrittenZones() const {
  // Only the written value gets the default zone. excludeZones itself stays empty, and searches
  // with it exclude nothing.
  return excludeZones.empty() ? std::vector<Zone>{BoardZone{0, 0, 0, 8}} : excludeZones;
}

void FindTileAction::Describe(ClassDescription& is) { is.Named("FindTileAction"); }

void FindTileAction::OnEnter() {
  AbstractAction::OnEnter();
  FindTiles();
  RaiseOnFinishAction();
}

void FindTileAction::FindTiles() {
  // Cleared first, so that a failed search doesn't leave the cell of an earlier run for the next
  // actions.
  List().SetTemporalData(CellKey(), NO_CELL);
  const Tiles tiles = FindValidTiles();
  if (tiles.empty()) return LogNote("FIND TILES ACTION - TILE NOT FOUND");
  AbstractTile& chosen = *GetWorld().random.Pick(tiles);
  Start(ReserveTile(chosen));
  List().SetTemporalData(CellKey(), vec2(chosen.Position().col, chosen.Position().row));
}

Routine FindTileAction::ReserveTile(Ref<AbstractTile> tile) {
  // The lock lives as long as this routine, so the tile stays reserved until the end of the frame.
  const TileLock taken(*tile, {TileAbility::BE_TARGETED}, this);
  co_await EndOfFrame();
}

FindTileAction::Tiles FindTileAction::FindValidTiles() const {
  Tiles tiles = FindByUserDefine(data.tileInfo);
  if (tiles.empty()) tiles = FindByWinCondition();
  if (tiles.empty()) tiles = FindByUserDefine(Fallback(0, false, 0));
  // The preference is applied last, within the result of the first successful search. A tile that
  // fits tileInfo but can't be matched still wins over a matchable tile that a goal needs.
  return data.priorizePossibleMatches && !tiles.empty() ? FindByPosibbleMatches(std::move(tiles)) : tiles;
}

FindTileAction::Tiles FindTileAction::FindByUserDefine(const TileSpawnInfo& wanted) const {
  return GetTilesOnBoard(wanted, {data.excludeZones.begin(), data.excludeZones.end()});
}

// Returns the tiles of the first goal entry that has any on the board, in the order of the goals.
// Later entries aren't mixed in.
FindTileAction::Tiles FindTileAction::FindByWinCondition() const {
  AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions();
  if (!goals) return {};
  for (AbstractWinCondition* goal : goals->GetWinConditions()) {
    const auto* collect = dynamic_cast<WinCollectTiles*>(goal);
    if (!collect) continue;
    for (const DestroyTilesPair& entry : collect->destroyTiles)
      if (Tiles tiles = FindByUserDefine(Fallback(entry.tileType, entry.isByColor, entry.tileColor));
          !tiles.empty())
        return tiles;
  }
  return {};
}

TileSpawnInfo FindTileAction::Fallback(int tileType, bool isByColor, int tileColor) const {
  // Starts from a copy of tileInfo, so whatever isn't overwritten below still restricts the
  // search.
  TileSpawnInfo wanted = data.tileInfo;
  wanted.tileType = tileType;
  wanted.isByColor = isByColor;
  wanted.tileColor = tileColor;
  wanted.isByFamily = false;
  wanted.excludeTileTargets = true;
  return wanted;
}

FindTileAction::Tiles FindTileAction::FindByPosibbleMatches(Tiles defaultList) {
  const std::vector<PossibleMatch> moves =
      Match3Manager::Instance()->matchesController->FindPossibleMatches();
  Tiles preferred = defaultList;
  std::erase_if(preferred, [&](AbstractTile* tile) {
    return std::ranges::none_of(moves, [&](const PossibleMatch& move) {
      return Contains(move.matcheableTiles, Ref<AbstractTile>(tile));
    });
  });
  // If 2 of 5 tiles take part in a possible move, only those 2 are returned. If none does, all 5
  // are, so the preference never empties the list.
  return preferred.empty() ? defaultList : preferred;
}

}  // namespace qv
