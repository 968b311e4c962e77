#pragma once

#include <array>
#include <bitset>
#include <cstddef>

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// What a tile of some colour would find around a piece: how many tiles of that colour lie in a row on each
// side. Of the corners only the next tile counts.
class ColorRuns {
 public:
  // The sides as Match3BoardPiece::Neighbors has them.
  enum Side : std::size_t { ABOVE, ABOVE_RIGHT, RIGHT, BELOW_RIGHT, BELOW, BELOW_LEFT, LEFT, ABOVE_LEFT };
  using Sides = std::bitset<8>;

  // A newcomer from nearby leaves its own place, and so does not count itself.
  ColorRuns(const Match3BoardPiece& piece, int color, const AbstractTile* newcomer = nullptr);

  std::size_t operator[](std::size_t side) const { return runs[side]; }

  bool MakeColumn() const { return runs[ABOVE] + runs[BELOW] >= 2; }
  bool MakeRow() const { return runs[LEFT] + runs[RIGHT] >= 2; }
  // The corner across which a square of four lies; none if there is no square.
  Sides SquareCorner() const;
  bool MakeMatch() const { return MakeColumn() || MakeRow() || SquareCorner().any(); }

 private:
  std::array<std::size_t, 8> runs{};
};

}  // namespace qv
