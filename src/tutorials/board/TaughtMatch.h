#pragma once

#include <vector>

#include "engine/moves/PossibleMatch.h"
#include "platform/base/Event.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class AbstractBoardPiece;

// What stands in a cell of the board that is played; null for any that it lacks.
AbstractBoardPiece* PieceOf(const TutorialTileLayerInfo& cell);
AbstractTile* TileOf(const TutorialTileLayerInfo& cell);

layout::DirectionToMoveTile GetMatchDirection(const TutorialBoardConfig& config);
// The taught swap as the hints know it.
PossibleMatch GeneratePossibleMatch(const TutorialBoardConfig& config);
// The tile that the moved one changes places with, or null.
AbstractTile* AuxiliarTileForMatch(const TutorialBoardConfig& config);
// Whether the board has the cells and tiles that this swap names. If not, the log says so.
bool CheckTaughtMatch(const TutorialBoardConfig& config);

// Watches the engine for the swap that a lesson teaches. A match of three or more is made when one group
// holds all of its tiles; a smaller one, such as two power tiles, when two of them are destroyed.
class TaughtMatchWatch {
 public:
  Event<> onMatchDone;
  // Two tiles of a small match have been swapped.
  Event<> onSwitchDone;

  void Begin(const TutorialBoardConfig& config);
  void End() { listening.EndAllOwned(); }
  // The tiles that stand in its cells now are those that count.
  void CollectAllTilesInvolved(const TutorialBoardConfig& config);

 private:
  void HandleOnDestroyMatch(const std::vector<Ref<AbstractTile>>& match);
  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void HandleOnNewMove(AbstractTile& moved, AbstractTile* other);
  bool IsInvolved(AbstractTile* tile) const;

  Owner listening;
  std::vector<Ref<AbstractTile>> allInvolvedTiles;
  int smallMatchDestroyedCount = 0;
};

}  // namespace qv
