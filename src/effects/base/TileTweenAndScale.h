#pragma once

#include "platform/animate/Tween.h"

namespace qv {

class AbstractTile;

// A tile whose drawing swells because the player has chosen it, and the size that it goes back to.
struct TileTweenAndScale {
  Ref<AbstractTile> tile;
  Tween tweener;
  vec3 originalScale{1, 1, 1};
};

}  // namespace qv
