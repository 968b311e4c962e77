#pragma once

#include "platform/draw/Layers.h"

namespace qv {

// Board constants that are needed with or without a level.
struct Match3Globals {
  // The render layer of the tiles. The player can only swap objects on this layer. -1 if it does not exist.
  static int LayerBoardTile() { return LayerNames::Render().Number("BoardTile"); }
};

}  // namespace qv
