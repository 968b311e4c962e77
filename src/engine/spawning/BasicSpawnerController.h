#pragma once

#include <vector>

#include "board/Match3BoardPiece.h"
#include "board/spawning/TileSpawnRule.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Keeps a certain number of special tiles on the board, such as drop tiles. When a tile is destroyed and the
// limits allow another special tile, tells the spawners to create it.
class BasicSpawnerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the type of a special tile that has left the board.
  Event<int> OnTargetTileDestroyed;

  void WhenCreated() override;

  // Returns the number of special tiles on the board.
  int GetSpawnedTilesCount() const { return static_cast<int>(tilesOnBoard.size()); }

  // ---- Set by content ----
  TileSpawnRule spawnRule;      // defines the special tiles
  int ammountTilesToSpawn = 0;  // in the whole level
  int maxTilesOnBoard = 0;
  std::vector<Ref<Match3BoardPiece>> spawnersAllowed;  // empty for all spawners

 private:
  void HandleOnLevelLoaded();
  void HandleOnSpawnedTile(AbstractTile& tile);
  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void TileDestroyed(const Ref<AbstractTile>& tile);
  void SetAllSpawnersSpecialSpawnRule();
  bool IsOfTheKind(const AbstractTile& tile) const;

  std::vector<Ref<AbstractTile>> tilesOnBoard;
  int spawnedTiles = 0;
  bool canSpawn = false;
};

}  // namespace qv
