#pragma once

#include "engine/moves/AbstractPossibleMatchFinder.h"
#include "engine/moves/ColorRuns.h"

namespace qv {

class ClassDescription;

// Sees moves that bring a tile to others of its colour, so that all of them make a certain shape.
class PossibleShapeFinder : public AbstractPossibleMatchFinder {
 public:
  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const final;

 protected:
  // Among equally good moves the order in which the directions are tried decides.
  explicit PossibleShapeFinder(std::array<TileMoveDirection, 4> directions) : directions(directions) {}

  // The sides on which the others lie; none if they don't make the shape.
  virtual ColorRuns::Sides ShapeOf(const ColorRuns& runs) const = 0;

 private:
  std::array<TileMoveDirection, 4> directions;
};

// A line of three or more, one way only.
class PossibleLinearMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);
  PossibleLinearMatchesFinder()
      : PossibleShapeFinder({TileMoveDirection::Right, TileMoveDirection::Left, TileMoveDirection::Bottom,
                             TileMoveDirection::Top}) {}

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

// Lines both ways at once: an L, a T or a cross.
class PossibleHalfCrossMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);
  PossibleHalfCrossMatchesFinder()
      : PossibleShapeFinder({TileMoveDirection::Right, TileMoveDirection::Bottom, TileMoveDirection::Left,
                             TileMoveDirection::Top}) {}

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

// A square of four, with whatever prolongs its sides.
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
