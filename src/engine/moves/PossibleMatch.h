#pragma once

#include <optional>
#include <vector>

#include "engine/swap/BoardAnimations.h"
#include "platform/object/Ref.h"

namespace qv {

namespace layout {
enum class DirectionToMoveTile;
}

// A swap with which the player can make a match.
struct PossibleMatch {
  Ref<AbstractTile> toMoveTile;
  TileMoveDirection directionToMove = TileMoveDirection::Count;
  // The tile to move, then those that it will match with.
  std::vector<Ref<AbstractTile>> matcheableTiles;
};

// A move, and what the opponent of a duel thinks of it.
struct PossibleMatchAndValue {
  PossibleMatch possibleMatch;
  int AIValue = 0;
};

// The direction of a move as level data writes it; nothing for None.
std::optional<TileMoveDirection> MoveDirectionOf(layout::DirectionToMoveTile direction);

}  // namespace qv
