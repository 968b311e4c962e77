#pragma once

#include <optional>
#include <vector>

#include "engine/swap/BoardAnimations.h"
#include "platform/object/Ref.h"

namespace qv {

namespace layout {
enum class DirectionToMoveTile;
}

// A swap that makes a match.
struct PossibleMatch {
  Ref<AbstractTile> toMoveTile;
  TileMoveDirection directionToMove = TileMoveDirection::Count;
  // The tile to move, followed by the tiles that it will match with.
  std::vector<Ref<AbstractTile>> matcheableTiles;
};

// A move, and its value for the rival in a duel.
struct PossibleMatchAndValue {
  PossibleMatch possibleMatch;
  int AIValue = 0;
};

// Converts a direction from level data. Returns nullopt for None.
std::optional<TileMoveDirection> MoveDirectionOf(layout::DirectionToMoveTile direction);

}  // namespace qv
