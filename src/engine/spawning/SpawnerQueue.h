#pragma once

#include <deque>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Lets tiles that exist already into its piece, one behind the other.
class SpawnerQueue : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A tile has set out for the piece.
  Event<AbstractTile&> OnEndTileProcessed;

  // The next to go stands at the back.
  std::deque<Ref<AbstractTile>> spawnQueue;

  void WhenCreated() override;

  // Begins to let them in after so many seconds, until none is left. Harmless while it does so already.
  void InitProcess(float timeToDelaySpawn);
  // Some tile is waiting.
  bool IsQueueFull() const { return !spawnQueue.empty(); }
  // The one that was let go last is still on its way in.
  bool IsSpawningTile() const;

 private:
  Routine LetThemIn(float delay);
  void Release(AbstractTile& tile);

  Ref<Match3BoardPiece> boardPiece;
  Ref<AbstractTile> released;
  RoutineRef process;
};

}  // namespace qv
