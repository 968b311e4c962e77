#pragma once

#include <array>
#include <functional>

#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class Sprite;
class SpriteRenderer;

// Describes how to draw one quarter of a cell, so that adjacent cells, or the tiles on them, merge into one
// area. The sprites show the top left quarter, with the border on the left; the other quarters flip or rotate
// them.
struct Quarter {
  // The object names of a cell's quarters.
  static constexpr std::array NAMES{"TopLeft", "TopRight", "BottomLeft", "BottomRight"};
  // Outer corner, edge, inside, and inner corner.
  enum Shape { ROUNDED, BORDER, NORMAL, CORNER };

  // Returns how to draw the quarter with this index in NAMES. `joins` returns whether the cell is connected
  // to its neighbour in a direction.
  static Quarter At(std::size_t slot, const std::function<bool(BoardPieceRenderer::LinkSense)>& joins);
  void ShowIn(SpriteRenderer& picture, const std::array<const Sprite*, 4>& byShape) const;

  Shape shape = ROUNDED;
  bool flipX = false;
  bool flipY = false;
  float turn = 0;  // rotation in degrees, for a border at the top or bottom
};

}  // namespace qv
