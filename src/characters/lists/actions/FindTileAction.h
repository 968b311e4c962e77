#pragma once

#include <vector>

#include "board/BoardCoord.h"
#include "board/TileSpawnInfo.h"
#include "characters/lists/AbstractAction.h"

namespace qv {

struct FindTileActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  // A zone has no effect if the level leaves out one of its bounds.
  struct Zone : BoardZone {
    Zone(BoardZone zone = {-1, -1, -1, -1}) : BoardZone(zone) {}
  };

  TileSpawnInfo tileInfo;
  std::vector<Zone> excludeZones;       // if empty, the top row is saved as the only zone
  bool priorizePossibleMatches = true;  // prefer tiles that the player could match

  // Read and written, but not used.
  int number = 1;
  bool findTileTypeByWinConditionIfNotExist = true;
  bool findNormalTilesIfNotExist = true;

 private:
  std::vector<Zone> WrittenZones() const;
  void SetZones(std::vector<Zone> zones) { excludeZones = std::move(zones); }
};

// Picks a random tile and stores its cell for the next actions. Searches for the tiles described by tileInfo
// first, then for tiles that a goal needs, and then for normal tiles.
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
  Routine ReserveTile(Ref<AbstractTile> tile);
};

}  // namespace qv
