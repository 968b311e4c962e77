#pragma once

#include <vector>

#include "platform/draw/Material.h"
#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class Sprite;

// The ground of a cell: its face, thin lines towards its neighbours, and the bright outline wherever the
// board ends beside it. A hole shows nothing.
//
// Below its object lie "Background"; "Lines" with the halves of the cell's right and lower line; and "Edges"
// with one EdgeBackgroundBoardPieceRenderer for each side.
class BackgroundBoardPieceRenderer : public BoardPieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Faces that take turns over the board like the squares of a chessboard.
  std::vector<const Sprite*> faces;
  // In place of a face where tiles fall through.
  const Sprite* shaft = nullptr;
  // Shared by all cells: a colour for one is a colour for all.
  MaterialLink defaultColoredMaterial;

  void WhenCreated() override;
  void SetColor(Color color) override;
  void UpdateRenderer() override;

  // Whether the board ends there. Holes through which tiles fall, and those on which a character stands,
  // belong to it.
  static bool IsEmpty(const Match3BoardPiece* piece);

 private:
  // Half of a line between two cells.
  struct Line {
    Ref<SceneObject> object;
    vec3 initialScale{1, 1, 1};
  };

  const Sprite* Face() const;
  void UpdateLines();
  void UpdateEdges(bool isEmpty);
  static void ShowLine(const Line& line, bool isShown, bool isShort);

  bool IsEmptyAt(LinkSense sense) const { return IsEmpty(GetNearPiece(sense)); }

  Line lineRT, lineRB, lineBL, lineBR;
};

}  // namespace qv
