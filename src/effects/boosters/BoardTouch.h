#pragma once

#include "platform/touch/Finger.h"

namespace qv {

class AbstractTile;
class Cage;
class Match3BoardPiece;

// What a finger means on the board that is played. Boosters go by cells, so that a gap between two tiles is
// no miss and a cell without a tile can be touched as well.
struct BoardTouch {
  // No booster reaches a cell that lies under a box with this tag.
  static constexpr const char* LID_TAG = "Lid";

  // The cell under this pixel, if that lies within so many cells of its middle.
  static Match3BoardPiece* PieceAt(vec2 pixel, float reach = 1);
  // It came down on no part of the interface, while the board is played and lies still enough to aim at.
  static bool IsForBoard(const Finger& finger);
  // The tile that it came down on, also one that is falling by.
  static AbstractTile* TileOf(const Finger& finger);
  // The highest of the cages over this cell.
  static Cage* CageOver(const Match3BoardPiece& piece);
};

// An effect that has no use for some tiles. A booster asks the effect's template before it launches it.
class IChoosyEffect {
 public:
  virtual ~IChoosyEffect() = default;
  virtual bool IsValidTile(const AbstractTile* tile) const = 0;
};

}  // namespace qv
