#pragma once

#include <deque>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Drops existing tiles into its piece, one after another.
class SpawnerQueue : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a tile has started to fall into the piece.
  Event<AbstractTile&> OnEndTileProcessed;

  // Tiles waiting to be released. The next one is at the back.
  std::deque<Ref<AbstractTile>> spawnQueue;

  void WhenCreated() override;

  // After this many seconds, starts to release the tiles one by one. Does nothing if it is already running.
  void InitProcess(float timeToDelaySpawn);
  // Whether any tile is waiting.
  bool IsQueueFull() const { return !spawnQueue.empty(); }
  // Whether the last released tile is still entering the piece.
  bool IsSpawningTile() const;

 private:
  Routine ReleaseTiles(float delay);
  void Release(AbstractTile& tile);

  Ref<Match3BoardPiece> boardPiece;
  Ref<AbstractTile> released;
  RoutineRef process;
};

}  // namespace qv
