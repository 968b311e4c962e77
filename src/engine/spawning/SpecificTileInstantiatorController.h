#pragma once

#include <vector>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTile;

// One tile to make, and the part of the board in which it may appear.
struct SpawnTileInRange {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  int tileColor = 0;
  // Both ends belong to it.
  int rangeOriginRow = 0;
  int rangeOriginCol = 0;
  int rangeEndRow = 0;
  int rangeEndCol = 0;
};

// Keeps certain tiles on a board: whenever the board has settled and too few of them are left, some ordinary
// tiles are turned into the given ones.
class SpecificTileInstantiatorController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

  // Makes tiles now, however many there are.
  void LaunchLogic();
  int TileTypeCount(int type) const;

  // ---- Set by content ----
  std::vector<int> tileTypesToCount;
  int minAmmountOfTilesBeforeSpawning = 0;  // with at most so many left, new ones are made
  int minTilesToSpawnRange = 0;             // so many at least, taken from the front of the list
  int maxTilesToSpawnRange = 0;             // and so many at most
  std::vector<SpawnTileInRange> tilesToSpawn;

 private:
  void HandleOnStableBoard();
  std::vector<AbstractTile*> GetTilesToInstantiateOn(const SpawnTileInRange& wanted) const;

  // What it has made never makes room for another one.
  std::vector<Ref<AbstractTile>> reservedTiles;
};

}  // namespace qv
