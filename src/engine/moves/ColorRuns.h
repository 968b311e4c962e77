#pragma once

#include <array>
#include <bitset>
#include <cstddef>

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Counts the tiles of one colour around a piece, in a straight line on each side. Diagonally, only the
// adjacent tile counts.
class ColorRuns {
 public:
  // The sides, in the order of Match3BoardPiece::Neighbors.
  enum Side : std::size_t { ABOVE, ABOVE_RIGHT, RIGHT, BELOW_RIGHT, BELOW, BELOW_LEFT, LEFT, ABOVE_LEFT };
  using Sides = std::bitset<8>;

  // `newcomer` is a tile that would move to the piece. It is not counted, because it would leave its current
  // position.
  ColorRuns(const Match3BoardPiece& piece, int color, const AbstractTile* newcomer = nullptr);

  std::size_t operator[](std::size_t side) const { return runs[side]; }

  bool MakeColumn() const { return runs[ABOVE] + runs[BELOW] >= 2; }
  bool MakeRow() const { return runs[LEFT] + runs[RIGHT] >= 2; }
  // Returns the diagonal side on which a square of four is formed, or no side.
  Sides SquareCorner() const;
  bool MakeMatch() const { return MakeColumn() || MakeRow() || SquareCorner().any(); }

 private:
  std::array<std::size_t, 8> runs{};
};

}  // namespace qv
