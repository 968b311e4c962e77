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
  // The sides on which the others lie; none if they don't make the shape.
  virtual ColorRuns::Sides ShapeOf(const ColorRuns& runs) const = 0;
};

// A line of three or more, one way only.
class PossibleLinearMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

// Lines both ways at once: an L, a T or a cross.
class PossibleHalfCrossMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

// A square of four, with whatever prolongs its sides.
class PossibleSquareMatchesFinder : public PossibleShapeFinder {
 public:
  static void Describe(ClassDescription& is);

 protected:
  ColorRuns::Sides ShapeOf(const ColorRuns& runs) const override;
};

}  // namespace qv
