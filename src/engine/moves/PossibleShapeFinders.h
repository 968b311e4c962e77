#pragma once

#include "engine/moves/AbstractPossibleMatchFinder.h"
#include "engine/moves/ColorRuns.h"

namespace qv {

class ClassDescription;

// Finds moves that bring a tile to others of its colour so that they form a certain shape.
class PossibleShapeFinder : public AbstractPossibleMatchFinder {
 public:
  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const final;

 protected:
  // If several moves are equally good, the first direction in this order wins.
  explicit PossibleShapeFinder(std::array<TileMoveDirection, 4> directions) : directions(directions) {}

  // Returns the sides on which the other tiles of the match are, or no sides if the tiles do not form the
  // shape.
  virtual ColorRuns::Sides ShapeOf(const ColorRuns& runs) const = 0;

 private:
  std::array<TileMoveDirection, 4> directions;
};

// Finds moves that complete a row or a column of three or more tiles, but not both at once.
class PossibleLinearMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);
  PossibleLinearMatchesFinder()
      : PossibleShapeFinder({TileMoveDirection::Right, TileMoveDirection::Left, TileMoveDirection::Bottom,
                             TileMoveDirection::Top}) {}

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

// Finds moves that complete a row and a column at once: an L, a T or a cross.
class PossibleHalfCrossMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);
  PossibleHalfCrossMatchesFinder()
      : PossibleShapeFinder({TileMoveDirection::Right, TileMoveDirection::Bottom, TileMoveDirection::Left,
                             TileMoveDirection::Top}) {}

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

// Finds moves that complete a square of four tiles. Tiles that extend its sides are part of the match.
class PossibleSquareMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);
  PossibleSquareMatchesFinder()
      : PossibleShapeFinder({TileMoveDirection::Right, TileMoveDirection::Left, TileMoveDirection::Top,
                             TileMoveDirection::Bottom}) {}

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

}  // namespace qv
