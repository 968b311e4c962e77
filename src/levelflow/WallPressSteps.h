#pragma once

#include "platform/base/Event.h"

namespace qv {

// What a board between closing walls tells of them.
struct WallPressSteps {
  // The walls come one step nearer, with so many moves left.
  inline static Event<int> OnWallShouldMove;
};

}  // namespace qv
