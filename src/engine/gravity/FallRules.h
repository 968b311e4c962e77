#pragma once

namespace qv {

class Match3BoardPiece;

// Where tiles fall. Down is where a piece's gravity points: the rules only follow the links between pieces,
// never rows and columns. They change nothing; whoever follows them reserves the piece that they name.
struct FallRules {
  // Where the tile that rests on this piece may set out for: straight down if it can, else to the left, else
  // to the right. Null when it stays.
  static Match3BoardPiece* WhereToStart(const Match3BoardPiece& from);

  // Where a falling tile that has just come to this piece goes on to without a stop. Null when it stops.
  static Match3BoardPiece* WhereToGoOn(const Match3BoardPiece& from);

  // Nobody is on the way to the piece, and it is free or its tile is falling out of it.
  static bool HasRoom(const Match3BoardPiece& piece);
};

}  // namespace qv
