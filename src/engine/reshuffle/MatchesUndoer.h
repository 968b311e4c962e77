#pragma once

#include <vector>

#include "engine/matching/MatchesFinder.h"

namespace qv {

class BoardColorIslandsSeparator;
class Match3BoardPiece;

// Breaks up the matches on a board that has just been filled or shuffled, so that only the player makes some:
// their tiles get other colours, such as their islands may have.
class MatchesUndoer {
 public:
  inline static Event<AbstractTile&> OnNewTileSpawnedFromMatchesUndoer;

  MatchesUndoer(const BoardData& board, const BoardColorIslandsSeparator& islands)
      : board(board), islands(islands) {}

  // One pass over all matches. True if the board held any, whether or not they could be broken up. A board
  // that is only being set up keeps the tiles that its designer wants. An urgent pass leaves nothing to luck:
  // it tries every colour, and where each would match, it moves the match on to tiles that have more choice.
  bool FindMatchesAndUndo(bool isBoardSetup, bool isUrgent = false);
  // The last pass met only tiles that keep their colours, as power tiles do, or whose places allow no other.
  bool IsStuck() const { return isStuck; }

 private:
  // The colours that may come to this piece. Where any may, that is all of them or one drawn at random.
  std::vector<int> ColorsFor(const Match3BoardPiece& piece, bool all) const;
  // Gives the tile one of the colours; false if there is none.
  static bool Recolor(AbstractTile& tile, const std::vector<int>& colors, bool isBoardSetup);

  const BoardData& board;
  const BoardColorIslandsSeparator& islands;
  MatchesFinder matchesFinder;
  bool isStuck = false;
};

}  // namespace qv
