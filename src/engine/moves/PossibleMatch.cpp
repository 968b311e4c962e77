/*
 * Translates the move direction given in level layout data into the one that the board uses.
 */
#include "engine/moves/PossibleMatch.h"

#include "data/layout/ControllerInfo.h"

namespace qv {

std::optional<TileMoveDirection> MoveDirectionOf(layout::DirectionToMoveTile direction) {
  switch (direction) {
    case layout::DirectionToMoveTile::Up:
      return TileMoveDirection::Top;
    case layout::DirectionToMoveTile::Right:
      return TileMoveDirection::Right;
    case layout::DirectionToMoveTile::Down:
      return TileMoveDirection::Bottom;
    case layout::DirectionToMoveTile::Left:
      return TileMoveDirection::Left;
    case layout::DirectionToMoveTile::None:
      break;
  }
  // None gives no direction, so callers must check the result before they use it.
  return std::nullopt;
}

}  // namespace qv
