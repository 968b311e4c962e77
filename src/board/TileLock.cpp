#include "board/TileLock.h"

#include "board/AbstractTile.h"

namespace qv {

TileLock::TileLock(AbstractTile& tile, std::initializer_list<TileAbility> abilities, Owner* holder) {
  for (TileAbility ability : abilities)
    holds[static_cast<std::size_t>(ability)] = Hold(tile.LocksOn(ability), holder);
}

}  // namespace qv
