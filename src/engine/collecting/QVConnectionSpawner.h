#pragma once

#include "engine/collecting/QVConnectionTile.h"
#include "engine/collecting/SpecificTileSpawnerController.h"

namespace qv {

// Brings coins, or other connection tiles, to its board, and collects their groups whenever the board has
// come to rest.
class QVConnectionSpawner : public SpecificTileSpawnerController {
 public:
  static void Describe(ClassDescription& is);

  // At each calm board, for each tile: its group, of whatever size.
  Event<const QVConnectionTile::Group&> OnTilesConnected;
  Event<> OnTilesCollected;

  bool allowDiagonals = false;
  int minTilesToDestroy = 4;
  // While a lesson has switched it off, the groups that were found wait where they are.
  bool canConnectTiles = true;
  // Seconds before the first tile of a group leaves, and for each of them.
  float readyTime = 1;
  float exitTime = 0.4f;

  void InitComponentPreLevel() override;
  void InitComponent() override;
  void WhenDisabled() override;

 private:
  // Keeps a tile of a group, and its piece, as they are.
  struct TileAndBoard {
    Ref<QVConnectionTile> tile;
    TileLock stillness;
    Hold closed;
  };

  bool HasLargeGroup() const;
  Routine CheckTilesGroup();
  std::vector<TileAndBoard> LockLargeGroups();
  TileAndBoard LockTile(QVConnectionTile& tile);
  Routine DestroyTilesGroup(std::vector<TileAndBoard> tiles);

  QVConnectionTile::Group connectionTiles;
  bool hadGroupAtLastMove = false;  // one that lay there already, or that the move brought together
};

}  // namespace qv
