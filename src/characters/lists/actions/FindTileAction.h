#pragma once

#include <vector>

#include "board/BoardCoord.h"
#include "board/TileSpawnInfo.h"
#include "characters/lists/AbstractAction.h"

namespace qv {

struct FindTileActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  TileSpawnInfo tileInfo;
  std::vector<BoardZone> excludeZones;  // a level that names none gets the top row
  bool priorizePossibleMatches = true;  // tiles that the player could match come first

  // Only carried along.
  int number = 1;
  bool findTileTypeByWinConditionIfNotExist = true;
  bool findNormalTilesIfNotExist = true;

 private:
  std::vector<BoardZone> WrittenZones() const;
  void SetZones(std::vector<BoardZone> zones) { excludeZones = std::move(zones); }
};

// Picks a tile and notes its cell for the actions after it: one of the wanted kind, else one that a goal asks
// for, else any ordinary one.
class FindTileAction : public ActionWith<FindTileActionData> {
 public:
  using Tiles = std::vector<AbstractTile*>;
  static void Describe(ClassDescription& is);

  void OnEnter() override;

  void FindTiles();
  Tiles FindValidTiles() const;

 private:
  Tiles FindByUserDefine(const TileSpawnInfo& wanted) const;
  Tiles FindByWinCondition() const;
  TileSpawnInfo Fallback(int tileType, bool isByColor, int tileColor) const;
  static Tiles FindByPosibbleMatches(Tiles defaultList);
  Routine KeepFromOthers(Ref<AbstractTile> tile);
};

}  // namespace qv
