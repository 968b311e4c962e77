#pragma once

#include "platform/base/Event.h"

namespace qv {

// Events of a board between closing walls.
struct WallPressSteps {
  // Raised when the walls move one step closer, with the number of remaining moves.
  inline static Event<int> OnWallShouldMove;
};

}  // namespace qv
