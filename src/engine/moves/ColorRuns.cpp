/*
 * Walks outwards from a piece on all eight sides and counts tiles until one doesn't fit.
 */
#include "engine/moves/ColorRuns.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"

namespace qv {

namespace {

bool Holds(const Match3BoardPiece* piece, int color, const AbstractTile* newcomer) {
  const AbstractTile* tile = piece ? piece->Tile() : nullptr;
  return tile && tile->tileColor == color && tile != newcomer && tile->CanBeMatched() &&
         (tile->canHaveColor || tile->isTrigger) && !piece->IsEmpty() && piece->AllowTileFalling();
}

}  // namespace

// The tile on the piece itself is not examined, so the counts show what a tile of this colour
// would find there.
ColorRuns::ColorRuns(const Match3BoardPiece& piece, int color, const AbstractTile* newcomer) {
  for (std::size_t side = ABOVE; side <= ABOVE_LEFT; ++side) {
    const bool isCorner = side % 2 != 0;
    const Match3BoardPiece* next = piece.Neighbors()[side].Get();
    for (; Holds(next, color, newcomer) && !(isCorner && runs[side]); next = next->Neighbors()[side].Get())
      ++runs[side];
  }
}

ColorRuns::Sides ColorRuns::SquareCorner() const {
  // Corners have odd numbers, with their straight sides just before and after. BELOW_RIGHT (3)
  // needs RIGHT (2) and BELOW (4), and ABOVE_LEFT (7) wraps round to ABOVE (0). If several squares
  // are possible, the first in this order is returned.
  for (std::size_t corner : {BELOW_LEFT, BELOW_RIGHT, ABOVE_RIGHT, ABOVE_LEFT})
    if (runs[corner - 1] && runs[corner] && runs[(corner + 1) % 8]) return Sides().set(corner);
  return {};
}

}  // namespace qv
