#pragma once

namespace qv {

class AbstractTile;

// Puts a new tile of the same type but of another colour in the place of this one, and returns it. The old
// one stays if the board has no template for its type. Tiles of a board that is already shown are simply
// there, without an effect of their own.
AbstractTile& ReplaceTile(AbstractTile& tile, int color, bool isBoardSetup);

}  // namespace qv
