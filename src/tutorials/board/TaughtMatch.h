#pragma once

#include <vector>

#include "engine/moves/PossibleMatch.h"
#include "platform/base/Event.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class AbstractBoardPiece;

// Return the piece or tile in this cell of the active board, or null if there is none.
AbstractBoardPiece* PieceOf(const TutorialTileLayerInfo& cell);
AbstractTile* TileOf(const TutorialTileLayerInfo& cell);

layout::DirectionToMoveTile GetMatchDirection(const TutorialBoardConfig& config);
// Converts the taught swap to the type that the hints use.
PossibleMatch GeneratePossibleMatch(const TutorialBoardConfig& config);
// Returns the tile with which the moved tile is swapped, or null.
AbstractTile* AuxiliarTileForMatch(const TutorialBoardConfig& config);
// Checks whether the board has all cells and tiles of this swap. Logs a warning if not.
bool CheckTaughtMatch(const TutorialBoardConfig& config);

// Detects when the player makes the swap that a tutorial teaches. A match of three or more tiles is complete
// when one matched group contains all of them. A smaller match, such as two power tiles, is complete when two
// of its tiles have been destroyed.
class TaughtMatchWatch {
 public:
  Event<> onMatchDone;
  // Raised when two tiles of a small match have been swapped.
  Event<> onSwitchDone;

  void Begin(const TutorialBoardConfig& config);
  void End() { listening.EndAllOwned(); }
  // Updates the watched tiles to those that are in the swap's cells now.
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
