#pragma once

#include "platform/object/Component.h"

namespace qv {

class SpriteRenderer;

// Base class for drawing a cell of the board. The cell creates it from a template, as a child of its own
// object.
class PieceRenderer : public Component {
 protected:
  PieceRenderer() = default;
};

// Draws a cell with a single sprite, such as a layered or illuminable cell.
class PieceSpriteRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> spriteRenderer;  // by default the one on the same object
};

}  // namespace qv
