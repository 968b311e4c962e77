#pragma once

#include "platform/base/Hold.h"

namespace qv {

// What several parts of a level can keep back at once. Whoever needs one takes a Hold on it, as a member or
// as a local of the routine that needs it; it is free when the last has been given back.
struct LevelHolds {
  // The player cannot swap tiles.
  static inline HoldCounter tileInput{"tile input"};
  // The board is not reshuffled.
  static inline HoldCounter reshuffle{"reshuffle"};
  // The board does not count as stable, whatever its tiles do.
  static inline HoldCounter unstableBoard{"unstable board"};
  // No hint is shown.
  static inline HoldCounter hints{"hints"};
  // No interface element hears the player.
  static inline HoldCounter interfaceInput{"interface input"};

  // Who holds what, one line each, without the free ones; empty when all are free.
  static std::string Describe();
};

}  // namespace qv
