#pragma once

#include <vector>

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// The tiles of one colour within a group of tiles.
struct ColorCounter {
  int color = 0;
  std::vector<AbstractTile*> tilesOfColor;

  int Count() const { return static_cast<int>(tilesOfColor.size()); }
};

// Groups the four tiles adjacent to a piece by colour. Returns one counter for each colour from 1 to
// numColors.
std::vector<ColorCounter> CountColors(const Match3BoardPiece& piece, int numColors);

}  // namespace qv
