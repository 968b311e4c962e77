#pragma once

#include <array>
#include <functional>

#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class Sprite;
class SpriteRenderer;

// What one quarter of a cell shows where cells, or the tiles on them, grow together into one shape. The art
// is drawn for the top left, with a border along its left side; the others mirror or turn it.
struct Quarter {
  // The four of a cell, as their objects are called.
  static constexpr std::array NAMES{"TopLeft", "TopRight", "BottomLeft", "BottomRight"};
  // A corner of the whole, its side, its inside, and where it turns inwards.
  enum Shape { ROUNDED, BORDER, NORMAL, CORNER };

  // For the quarter in this place among the names.
  static Quarter At(std::size_t slot, const std::function<bool(BoardPieceRenderer::LinkSense)>& joins);
  void ShowIn(SpriteRenderer& picture, const std::array<const Sprite*, 4>& byShape) const;

  Shape shape = ROUNDED;
  bool flipX = false;
  bool flipY = false;
  float turn = 0;  // degrees, for a border along the top or the bottom
};

}  // namespace qv
