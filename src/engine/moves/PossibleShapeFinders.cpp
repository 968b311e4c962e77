/*
 * Tries to move a piece's tile in each direction and checks what it would match at the target. The
 * shared FindPossibleMatches rejects tiles and targets that cannot take part, measures the runs of
 * the tile's colour around the target, and asks ShapeOf which sides count. The subclasses differ
 * only in that answer and in their order of directions.
 */
#include "engine/moves/PossibleShapeFinders.h"

#include "board/AbstractTile.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

using Sides = ColorRuns::Sides;

const Sides COLUMN = Sides().set(ColorRuns::ABOVE).set(ColorRuns::BELOW);
const Sides ROW = Sides().set(ColorRuns::LEFT).set(ColorRuns::RIGHT);

// Whether the tile of `from` may move to the target.
bool IsOpen(const Match3BoardPiece* target, const Match3BoardPiece& from) {
  // The caller must make sure that `from` has a tile, because it is read below without a check.
  if (!target || target->IsEmpty()) return false;
  const AbstractTile* other = target->Tile();
  if (!other) return target->AllowTileFalling();
  // A colour bomb does not swap places with the tile. It sends the tile back unless it can absorb it.
  if (other->tileType == TileKind::COLOR_BOMB && !from.Tile()->canInteractWithTriggerTiles) return false;
  return other->CanMoveAt(&from);
}

// Adds the nearest tile first and leaves out the tile of `from` itself. There must be at least
// `count` neighbours in a row on this side, as nothing here checks for null.
void Collect(std::vector<Ref<AbstractTile>>& tiles, const Match3BoardPiece& from, std::size_t side,
             std::size_t count) {
  const Match3BoardPiece* next = &from;
  while (count-- > 0) {
    next = next->Neighbors()[side].Get();
    tiles.push_back(next->Tile());
  }
}

}  // namespace

void PossibleShapeFinder::FindPossibleMatches(const Match3BoardPiece& piece,
                                              std::vector<PossibleMatch>& possibleMatches) const {
  AbstractTile* tile = piece.Tile();
  if (!tile || !tile->CanBeMatched() || !tile->IsUserMoveable()) return;
  for (TileMoveDirection direction : directions) {
    const Match3BoardPiece* target = NeighborOf(piece, direction);
    if (!IsOpen(target, piece)) continue;
    const ColorRuns runs(*target, tile->tileColor, tile);
    const Sides shape = ShapeOf(runs);
    if (shape.none()) continue;
    PossibleMatch& move = possibleMatches.emplace_back(PossibleMatch{tile, direction, {tile}});
    // A side with a run of 0 adds nothing. A column with 2 tiles above and 0 below gives three
    // tiles, including the moved one.
    for (std::size_t side = 0; side < shape.size(); ++side)
      if (shape[side]) Collect(move.matcheableTiles, *target, side, runs[side]);
  }
}

void PossibleLinearMatchesFinder::Describe(ClassDescription& is) { is.Named("PossibleLinearMatchesFinder"); }

Sides PossibleLinearMatchesFinder::ShapeOf(const ColorRuns& runs) const {
  // Equal means both or neither. Both at once is left to PossibleHalfCrossMatchesFinder.
  if (runs.MakeColumn() == runs.MakeRow()) return {};
  return runs.MakeColumn() ? COLUMN : ROW;
}

void PossibleHalfCrossMatchesFinder::Describe(ClassDescription& is) {
  is.Named("PossibleHalfCrossMatchesFinder");
}

Sides PossibleHalfCrossMatchesFinder::ShapeOf(const ColorRuns& runs) const {
  return runs.MakeColumn() && runs.MakeRow() ? COLUMN | ROW : Sides();
}

void PossibleSquareMatchesFinder::Describe(ClassDescription& is) { is.Named("PossibleSquareMatchesFinder"); }

Sides PossibleSquareMatchesFinder::ShapeOf(const ColorRuns& runs) const {
  const Sides corner = runs.SquareCorner();
  // No corner must stay no sides, because adding the lines would turn any target into a match. A
  // side that is in both the corner and a line is collected once.
  return corner.any() ? corner | COLUMN | ROW : corner;
}

}  // namespace qv
