/*
 * Groups the tiles beside a piece by colour, using the neighbours that UpdateNeighbors has stored
 * on it.
 */
#include "board/ColorCounter.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"

namespace qv {

std::vector<ColorCounter> CountColors(const Match3BoardPiece& piece, int numColors) {
  std::vector<ColorCounter> counters;
  for (int color = 1; color <= numColors; ++color) counters.push_back({color, {}});
  for (const Match3BoardPiece* side : OrthogonalNeighbors(&piece)) {
    AbstractTile* tile = side->Tile();
    // Colour 3 goes to index 2. Colour 0 would give index -1, so it is skipped.
    if (tile && tile->tileColor >= 1 && tile->tileColor <= numColors)
      counters[static_cast<std::size_t>(tile->tileColor - 1)].tilesOfColor.push_back(tile);
  }
  return counters;
}

}  // namespace qv
