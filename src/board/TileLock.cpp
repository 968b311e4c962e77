/*
 * Takes one hold for each listed ability and stores it in the slot with that ability's number; the
 * other slots keep their default, empty hold.
 */
#include "board/TileLock.h"

#include "board/AbstractTile.h"

namespace qv {

TileLock::TileLock(AbstractTile& tile, std::initializer_list<TileAbility> abilities, Owner* holder) {
  for (TileAbility ability : abilities)
    holds[static_cast<std::size_t>(ability)] = Hold(tile.LocksOn(ability), holder);
}

// The abilities are listed by name, so a new one must be added here too.
TileLock TileLock::OutOfPlay(AbstractTile& tile, Owner* holder) {
  using enum TileAbility;
  return TileLock(tile, {BE_MATCHED, BE_DESTROYED, BE_MOVED, BE_TARGETED, BE_SHUFFLED, FALL}, holder);
}

}  // namespace qv
