#pragma once

#include "platform/object/Component.h"

namespace qv {

class SpriteRenderer;

// What is drawn for one cell of the board, below the cell's object. The cell makes it from its template.
class PieceRenderer : public Component {
 protected:
  PieceRenderer() = default;
};

// A cell's drawing that consists of one sprite, such as a layered or an illuminable cell.
class PieceSpriteRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> spriteRenderer;  // its own object's unless told otherwise
};

}  // namespace qv
