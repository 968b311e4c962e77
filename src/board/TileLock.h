#pragma once

#include <array>

#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;

// The things that a tile may be able to do. What it can do right now is what its kind allows, less the locks
// on it.
enum class TileAbility { BE_MATCHED, BE_DESTROYED, BE_MOVED, BE_TARGETED, BE_SHUFFLED, FALL, COUNT };

// Keeps one tile from doing some things. Cages, effects and the tile's own moments of immunity hold one each,
// and each gives back only its own. Ends with its holder, and is harmless once the tile is gone.
class [[nodiscard]] TileLock {
 public:
  TileLock() = default;
  TileLock(AbstractTile& tile, std::initializer_list<TileAbility> abilities, Owner* holder);
  // Keeps it from everything, as in a cage.
  static TileLock OutOfPlay(AbstractTile& tile, Owner* holder);

  void GiveBack() {
    for (Hold& hold : holds) hold.GiveBack();
  }

 private:
  std::array<Hold, static_cast<std::size_t>(TileAbility::COUNT)> holds;
};

}  // namespace qv
