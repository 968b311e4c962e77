#pragma once

#include <vector>

#include "board/BoardCoord.h"
#include "board/TileSpawnInfo.h"
#include "characters/lists/AbstractAction.h"

namespace qv {

struct FindTileActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  // If a level leaves out one of its ends, it excludes nothing.
  struct Zone : BoardZone {
    Zone(BoardZone zone = {-1, -1, -1, -1}) : BoardZone(zone) {}
  };

  TileSpawnInfo tileInfo;
  std::vector<Zone> excludeZones;       // a level that names none gets the top row
  bool priorizePossibleMatches = true;  // tiles that the player could match come first

  // Only carried along.
  int number = 1;
  bool findTileTypeByWinConditionIfNotExist = true;
  bool findNormalTilesIfNotExist = true;

 private:
  std::vector<Zone> WrittenZones() const;
  void SetZones(std::vector<Zone> zones) { excludeZones = std::move(zones); }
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
