#pragma once

#include "platform/object/Component.h"

namespace qv {

// Draws the board's outline on one side of a cell: a straight line, with an outer corner, an inner corner or
// nothing at each end. The ends are numbered clockwise around the cell. The parts are the children "Corner1",
// "Line", "Corner2", "Corner1Inv" and "Corner2Inv". If the child for a corner is missing, the adjacent side
// draws that corner.
class EdgeBackgroundBoardPieceRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void ShowEdge(bool showCorner1, bool showLine, bool showCorner2, bool showInverted1, bool showInverted2);

  // How much of the line is left out for a corner, as a fraction of the line's length.
  float turn = 11.0f / 62;

 private:
  void ShowPiece(const char* piece, bool isShown) const;
};

}  // namespace qv
