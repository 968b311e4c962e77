#pragma once

namespace qv {

class Match3BoardPiece;

// Where tiles fall. Down is where a piece's gravity points: the rules only follow the links between pieces,
// never rows and columns. They change nothing; whoever follows them reserves the piece that they name.
class FallRules {
 public:
  // Where the tile that rests on this piece may set out for: straight down if it can, else to the left, else
  // to the right. Null when it stays.
  static Match3BoardPiece* WhereToStart(const Match3BoardPiece& from);

  // Where a falling tile that has just come to this piece goes on to without a stop. Null when it stops.
  static Match3BoardPiece* WhereToGoOn(const Match3BoardPiece& from);

  // ---- One piece ----

  // Nobody is on the way to the piece, and it is free or its tile is falling out of it.
  static bool HasRoom(const Match3BoardPiece& piece);
  // No tile comes through here; none does where there is no piece.
  static bool IsPieceBlockingFall(const Match3BoardPiece* piece);
  // It is of a kind into which a tile may slide from the side.
  static bool IsValidPieceToMoveTileTo(const Match3BoardPiece* piece);
  // The piece below is open and holds no tile.
  static bool IsBottomEmptyAndTransitable(const Match3BoardPiece& piece);

  // ---- What will happen to a column ----

  // A spawner above will fill the piece.
  static bool BoardPieceWillBeFilledVertically(const Match3BoardPiece& piece);
  // A tile that stands higher up will come down to the piece.
  static bool HasTilesReadyToFallVertically(const Match3BoardPiece& piece);
  // Something below gives way, so that the piece's tile will fall straight down if it waits.
  static bool TileWillFallVertically(const Match3BoardPiece& piece);

 private:
  static bool WillBeFilledByDetour(const Match3BoardPiece& piece);
  static bool CanFallStraight(const Match3BoardPiece& from);
  static bool CanTakeFromTheSide(const Match3BoardPiece& to);
  static bool CanStartToTheSide(const Match3BoardPiece& from, const Match3BoardPiece& to);
};

}  // namespace qv
