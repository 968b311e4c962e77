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

 private:
  Routine LetThemIn(float delay);
  void Release(AbstractTile& tile);

  Ref<Match3BoardPiece> boardPiece;
  RoutineRef process;
};

}  // namespace qv
