#pragma once

#include <vector>

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// The tiles of one colour among some that were looked at.
struct ColorCounter {
  int color = 0;
  std::vector<AbstractTile*> tilesOfColor;

  int Count() const { return static_cast<int>(tilesOfColor.size()); }
};

// What stands on the four sides of a piece: one counter for each colour from 1 to this one.
std::vector<ColorCounter> CountColors(const Match3BoardPiece& piece, int numColors);

}  // namespace qv
