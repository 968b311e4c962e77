#pragma once

#include "engine/collecting/QVConnectionTile.h"
#include "engine/collecting/SpecificTileSpawnerController.h"

namespace qv {

// Spawns connection tiles, such as coins, on its board. Whenever the board is stable, collects the groups
// that are large enough.
class QVConnectionSpawner : public SpecificTileSpawnerController {
 public:
  static void Describe(ClassDescription& is);

  // Raised for each tile whenever the board is stable. Passes the tile's group, even if it is too small to be
  // collected.
  Event<const QVConnectionTile::Group&> OnTilesConnected;
  Event<> OnTilesCollected;

  bool allowDiagonals = false;
  int minTilesToDestroy = 4;
  // Tutorials set this to false to delay the collection of groups.
  bool canConnectTiles = true;
  // Seconds before the first tile of a group leaves, and seconds between the following tiles.
  float readyTime = 1;
  float exitTime = 0.4f;

  void InitComponentPreLevel() override;
  void InitComponent() override;
  void WhenDisabled() override;

 private:
  // The locks on a tile of a group and on its piece.
  struct TileAndBoard {
    Ref<QVConnectionTile> tile;
    TileLock lock;
    Hold closed;
  };

  bool HasLargeGroup() const;
  Routine CheckTilesGroup();
  std::vector<TileAndBoard> LockLargeGroups();
  TileAndBoard LockTile(QVConnectionTile& tile);
  Routine DestroyTilesGroup(std::vector<TileAndBoard> tiles);

  QVConnectionTile::Group connectionTiles;
  // Whether there was a large enough group when the last move began, including a group made by that move.
  bool hadGroupAtLastMove = false;
};

}  // namespace qv
