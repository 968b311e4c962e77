#pragma once

#include <vector>

#include "engine/matching/MatchesFinder.h"

namespace qv {

class BoardColorIslandsSeparator;
class Match3BoardPiece;

// Breaks up the matches on a board that has just been filled or shuffled, so that only the player's moves
// create matches. Recolours tiles with colours that are allowed in their islands.
class MatchesUndoer {
 public:
  inline static Event<AbstractTile&> OnNewTileSpawnedFromMatchesUndoer;

  MatchesUndoer(const BoardData& board, const BoardColorIslandsSeparator& islands)
      : board(board), islands(islands) {}

  // Makes one pass over all matches. Returns true if there were any, even if they could not be broken up.
  // During board setup, tiles fixed by the designer keep their colours. An urgent pass tries all allowed
  // colours instead of a random one. If every colour would make a match, it recolours one tile anyway. This
  // moves the match to other tiles, which may have more colours to choose from.
  bool FindMatchesAndUndo(bool isBoardSetup, bool isUrgent = false);
  // Whether the last pass found no tile that can be recoloured, because the tiles keep their colours, as
  // power tiles do, or their pieces allow no other colour.
  bool IsStuck() const { return isStuck; }

 private:
  // Returns the colours allowed on this piece. If any colour is allowed, returns all of them or, if `all` is
  // false, a random one.
  std::vector<int> ColorsFor(const Match3BoardPiece& piece, bool all) const;
  // Gives the tile a random one of the colours. Returns false if there are none.
  static bool Recolor(AbstractTile& tile, const std::vector<int>& colors, bool isBoardSetup);

  const BoardData& board;
  const BoardColorIslandsSeparator& islands;
  MatchesFinder matchesFinder;
  bool isStuck = false;
};

}  // namespace qv
