#pragma once

#include "platform/base/Hold.h"

namespace qv {

// Counted locks that several parts of a level can hold at the same time. To take a lock, keep a Hold on it as
// a member or as a local variable of a coroutine. The lock is free once the last Hold has been released.
struct LevelHolds {
  // While held, the player cannot swap tiles.
  static inline HoldCounter tileInput{"tile input"};
  // While held, the board is not reshuffled.
  static inline HoldCounter reshuffle{"reshuffle"};
  // While held, the board does not count as stable, even if all tiles are at rest.
  static inline HoldCounter unstableBoard{"unstable board"};
  // Each new hold stops the current hint. Once the game has started, the hold does not prevent the next hint,
  // which appears when the board is stable again.
  static inline HoldCounter hints{"hints"};
  // While held, the UI receives no touches.
  static inline HoldCounter interfaceInput{"interface input"};

  // Lists the holders of all locks that are held, one lock per line. Returns an empty string if none is held.
  static std::string Describe();
};

}  // namespace qv
