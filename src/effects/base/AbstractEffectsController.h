#pragma once

#include "platform/object/Component.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

// Base class for visual components that depend on a tile. Used in effects and in the visuals of tiles.
class AbstractEffectsController : public Component {
 public:
  Ref<AbstractTile> ownerTile;

  // Pass `newDir` to override the tile's own direction.
  virtual void InitComponent(AbstractTile& owner, std::optional<Direction> newDir = {}) = 0;
};

}  // namespace qv
