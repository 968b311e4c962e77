#pragma once

namespace qv {

class AbstractTile;

// Replaces a tile with a new one of the same type and another colour, and returns the new tile. Returns the
// old tile if the board has no template for its type. After board setup, the new tile is shown without its
// appear effect.
AbstractTile& ReplaceTile(AbstractTile& tile, int color, bool isBoardSetup);

}  // namespace qv
