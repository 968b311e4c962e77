#pragma once

#include <vector>

#include "engine/swap/BoardAnimations.h"
#include "platform/object/Ref.h"

namespace qv {

// A swap with which the player can make a match.
struct PossibleMatch {
  Ref<AbstractTile> toMoveTile;
  TileMoveDirection directionToMove;
  // The tile to move, then those that it will match with.
  std::vector<Ref<AbstractTile>> matcheableTiles;
};

}  // namespace qv
