#pragma once

#include "platform/draw/Layers.h"

namespace qv {

// What the whole game knows of the board, with or without a level.
struct Match3Globals {
  // The render layer on which tiles lie: the player's finger picks up nothing else. -1 if there is none.
  static int LayerBoardTile() { return LayerNames::Render().Number("BoardTile"); }
};

}  // namespace qv
