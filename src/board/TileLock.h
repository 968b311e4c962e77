#pragma once

#include <array>

#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;

// An ability that a tile may have. A tile currently has all abilities of its kind that are not locked.
enum class TileAbility { BE_MATCHED, BE_DESTROYED, BE_MOVED, BE_TARGETED, BE_SHUFFLED, FALL, COUNT };

// Locks some abilities of one tile. Cages, effects and temporary immunity each hold their own lock. A lock is
// released when its holder is destroyed. The tile may be destroyed before its locks.
class [[nodiscard]] TileLock {
 public:
  TileLock() = default;
  TileLock(AbstractTile& tile, std::initializer_list<TileAbility> abilities, Owner* holder);
  // Locks all abilities, as a cage does.
  static TileLock OutOfPlay(AbstractTile& tile, Owner* holder);

  void Release() {
    for (Hold& hold : holds) hold.Release();
  }

 private:
  std::array<Hold, static_cast<std::size_t>(TileAbility::COUNT)> holds;
};

}  // namespace qv
