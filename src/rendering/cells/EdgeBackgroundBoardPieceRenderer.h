#pragma once

#include "platform/object/Component.h"

namespace qv {

// One side of a cell where the board ends: a straight line, and at each of its ends, taken clockwise about
// the cell, nothing, a corner of the board, or the place where the board turns outwards. Its pieces are the
// children "Corner1", "Line", "Corner2", "Corner1Inv" and "Corner2Inv"; one that is missing is drawn by the
// side beside it.
class EdgeBackgroundBoardPieceRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void ShowEdge(bool showCorner1, bool showLine, bool showCorner2, bool showInverted1, bool showInverted2);

  // What the line leaves free at an end where it turns, as a part of its length.
  float turn = 11.0f / 62;

 private:
  void ShowPiece(const char* piece, bool isShown) const;
};

}  // namespace qv
