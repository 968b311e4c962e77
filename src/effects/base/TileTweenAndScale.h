#pragma once

#include "platform/animate/Tween.h"

namespace qv {

class AbstractTile;

// A selected tile, the tween that scales its model, and the scale to restore afterwards.
struct TileTweenAndScale {
  Ref<AbstractTile> tile;
  Tween tweener;
  vec3 originalScale{1, 1, 1};
};

}  // namespace qv
