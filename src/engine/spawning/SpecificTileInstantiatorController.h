#pragma once

#include <vector>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTile;

// A tile to create, and the area of the board in which it may appear.
struct SpawnTileInRange {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  int tileColor = 0;
  // The bounds are inclusive.
  int rangeOriginRow = 0;
  int rangeOriginCol = 0;
  int rangeEndRow = 0;
  int rangeEndCol = 0;
};

// Keeps certain tiles on a board. Whenever the board has settled with too few of them, replaces some ordinary
// tiles with the configured ones.
class SpecificTileInstantiatorController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

  // Creates tiles immediately, regardless of how many are left.
  void LaunchLogic();
  int TileTypeCount(int type) const;

  // ---- Set by content ----
  std::vector<int> tileTypesToCount;
  int minAmmountOfTilesBeforeSpawning = 0;  // new tiles are created if this many or fewer are left
  int minTilesToSpawnRange = 0;             // the minimum number to create, from the front of tilesToSpawn
  int maxTilesToSpawnRange = 0;             // the maximum number to create
  std::vector<SpawnTileInRange> tilesToSpawn;

 private:
  void HandleOnStableBoard();
  std::vector<AbstractTile*> GetTilesToInstantiateOn(const SpawnTileInRange& wanted) const;

  // The tiles that this controller has created. It never replaces them.
  std::vector<Ref<AbstractTile>> reservedTiles;
};

}  // namespace qv
