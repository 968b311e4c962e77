#pragma once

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
  // that is only being set up keeps the tiles that its designer wants.
  bool FindMatchesAndUndo(bool isBoardSetup);

 private:
  // A colour that may come to this piece and matches nothing there; 0 if there is none.
  int PickColor(const Match3BoardPiece& piece) const;

  const BoardData& board;
  const BoardColorIslandsSeparator& islands;
  MatchesFinder matchesFinder;
};

}  // namespace qv
