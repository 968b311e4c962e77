#pragma once

namespace qv {

class Match3BoardPiece;

// Decides where tiles fall. Down is the direction of a piece's gravity: the rules only follow the links
// between pieces, never rows and columns. The functions change nothing; the caller must reserve the returned
// piece.
class FallRules {
 public:
  // Returns the piece to which a tile resting on this piece can start to fall: straight down if possible,
  // otherwise diagonally to the left, then to the right. Returns null if the tile stays.
  static Match3BoardPiece* FindFirstFallTarget(const Match3BoardPiece& from);

  // Returns the piece to which a falling tile continues after reaching this piece, or null if it stops.
  static Match3BoardPiece* FindNextFallTarget(const Match3BoardPiece& from);

  // ---- A single piece ----

  // Whether a tile can move to the piece: no other tile is on its way there, and the piece is either free or
  // being vacated by a falling tile.
  static bool HasRoom(const Match3BoardPiece& piece);
  // Whether no tile can pass through here. Also true if there is no piece.
  static bool IsPieceBlockingFall(const Match3BoardPiece* piece);
  // Whether the state of the piece allows tiles to slide in diagonally.
  static bool IsValidPieceToMoveTileTo(const Match3BoardPiece* piece);
  // Whether the piece below lets tiles through and holds no tile.
  static bool IsBottomEmptyAndTransitable(const Match3BoardPiece& piece);

  // ---- Predictions for a column ----

  // Whether a spawner above will fill the piece.
  static bool BoardPieceWillBeFilledVertically(const Match3BoardPiece& piece);
  // Whether a tile higher up will fall down to the piece.
  static bool HasTilesReadyToFallVertically(const Match3BoardPiece& piece);
  // Whether space will become free below the piece, so that its tile falls straight down if it waits.
  static bool TileWillFallVertically(const Match3BoardPiece& piece);

 private:
  static bool WillBeFilledByDetour(const Match3BoardPiece& piece);
  static bool CanFallStraight(const Match3BoardPiece& from);
  static bool CanTakeFromTheSide(const Match3BoardPiece& to);
  static bool CanStartToTheSide(const Match3BoardPiece& from, const Match3BoardPiece& to);
};

}  // namespace qv
