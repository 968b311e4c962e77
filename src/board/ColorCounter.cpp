#include "board/ColorCounter.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"

namespace qv {

std::vector<ColorCounter> CountColors(const Match3BoardPiece& piece, int numColors) {
  std::vector<ColorCounter> counters;
  for (int color = 1; color <= numColors; ++color) counters.push_back({color, {}});
  for (std::size_t side : {0u, 2u, 4u, 6u}) {
    const Ref<Match3BoardPiece>& neighbour = piece.Neighbors()[side];
    AbstractTile* tile = neighbour ? neighbour->Tile() : nullptr;
    if (tile && tile->tileColor >= 1 && tile->tileColor <= numColors)
      counters[static_cast<std::size_t>(tile->tileColor - 1)].tilesOfColor.push_back(tile);
  }
  return counters;
}

}  // namespace qv
