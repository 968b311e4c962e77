/*
 * Switches the parts of one side on or off, then shortens and shifts the line to make room for the
 * corners at its ends.
 */
#include "rendering/cells/EdgeBackgroundBoardPieceRenderer.h"

#include "platform/describe/Describe.h"

namespace qv {

void EdgeBackgroundBoardPieceRenderer::Describe(ClassDescription& is) {
  is.Named("EdgeBackgroundBoardPieceRenderer");
  is.Field("turn", &EdgeBackgroundBoardPieceRenderer::turn);
}

void EdgeBackgroundBoardPieceRenderer::ShowEdge(bool showCorner1, bool showLine, bool showCorner2,
                                                bool showInverted1, bool showInverted2) {
  ShowPiece("Corner1", showCorner1);
  ShowPiece("Line", showLine);
  ShowPiece("Corner2", showCorner2);
  ShowPiece("Corner1Inv", showInverted1);
  ShowPiece("Corner2Inv", showInverted2);
  if (!showLine) return;
  // Both kinds of corner take up the same room. With a corner only at the start and a turn of
  // 11/62, the scale is about 0.823 and the shift about 0.089, which keeps the other end in place.
  const float start = showCorner1 || showInverted1 ? turn : 0, end = showCorner2 || showInverted2 ? turn : 0;
  Transform& line = Object().Child("Line")->Place();
  line.SetLocalScale({1 - start - end, 1, 1});
  line.SetLocalPosition({(start - end) / 2, 0, 0});
}

void EdgeBackgroundBoardPieceRenderer::ShowPiece(const char* piece, bool isShown) const {
  if (SceneObject* object = Object().Child(piece)) object->SetActive(isShown);
}

}  // namespace qv
