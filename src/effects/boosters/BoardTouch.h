#pragma once

#include "platform/touch/Finger.h"

namespace qv {

class AbstractTile;
class Cage;
class Match3BoardPiece;

// Determines what a finger touches on the current board. Works with cells, so that boosters can also be used
// on empty cells and a touch between two tiles isn't ignored.
struct BoardTouch {
  // Boosters can't reach cells behind a collider with this tag.
  static constexpr const char* COVER_TAG = "Lid";

  // Returns the cell under this pixel, or null if the pixel is more than `reach` cells away from the cell's
  // centre.
  static Match3BoardPiece* PieceAt(vec2 pixel, float reach = 1);
  // Whether the finger touched the board rather than the interface, while the board is being played and isn't
  // being reshuffled.
  static bool IsForBoard(const Finger& finger);
  // Returns the tile that the finger touched first, even if it was falling.
  static AbstractTile* TileOf(const Finger& finger);
  // Returns the topmost cage over this cell, or null.
  static Cage* CageOver(const Match3BoardPiece& piece);
};

// An effect that only accepts certain tiles. Boosters check the template before launching it.
class ITileFilter {
 public:
  virtual ~ITileFilter() = default;
  virtual bool IsValidTile(const AbstractTile* tile) const = 0;
};

}  // namespace qv
