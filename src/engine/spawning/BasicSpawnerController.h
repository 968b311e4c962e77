#pragma once

#include <vector>

#include "board/Match3BoardPiece.h"
#include "board/spawning/TileSpawnRule.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Keeps some tiles of a special kind on the board, such as those that have to be brought down: whenever a
// tile goes and another of the kind may come, the spawners are told to take it.
class BasicSpawnerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // One of the kind has left the board: its type.
  Event<int> OnTargetTileDestroyed;

  void WhenCreated() override;

  // How many of the kind there are on the board.
  int GetSpawnedTilesCount() const { return static_cast<int>(tilesOnBoard.size()); }

  // ---- Set by content ----
  TileSpawnRule spawnRule;      // names the kind
  int ammountTilesToSpawn = 0;  // in the whole level
  int maxTilesOnBoard = 0;
  std::vector<Ref<Match3BoardPiece>> spawnersAllowed;  // all when empty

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
