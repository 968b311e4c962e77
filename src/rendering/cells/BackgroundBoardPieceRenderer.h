#pragma once

#include <vector>

#include "platform/draw/Material.h"
#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class Sprite;

// Draws the background of a cell: the cell itself, thin lines between cells, and a bright outline at the
// edges of the board. Nothing is drawn for holes in the board.
//
// The object needs three children: "Background"; "Lines", with the halves of the cell's right and bottom
// line; and "Edges", with one EdgeBackgroundBoardPieceRenderer for each side.
class BackgroundBoardPieceRenderer : public BoardPieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Background sprites, which alternate like the squares of a chessboard.
  std::vector<const Sprite*> faces;
  // Replaces the background sprite in empty cells that tiles fall through.
  const Sprite* shaft = nullptr;
  // All cells share this material, so changing its colour affects the whole board.
  MaterialLink defaultColoredMaterial;

  void WhenCreated() override;
  void SetColor(Color color) override;
  void UpdateRenderer() override;

  // Whether the cell is outside the board's outline. Empty cells that tiles fall through, and cells with a
  // character on them, count as part of the board. Tunnel cells don't.
  static bool IsEmpty(const Match3BoardPiece* piece);

 private:
  // Half of the line between this cell and a neighbour. Each half can be shortened separately.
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
