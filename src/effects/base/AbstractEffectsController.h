#pragma once

#include "platform/object/Component.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

// Shows something on an effect, or on a tile's drawing, that depends on the tile behind it.
class AbstractEffectsController : public Component {
 public:
  Ref<AbstractTile> ownerTile;

  // Given a direction, it shows that one in place of the tile's own.
  virtual void InitComponent(AbstractTile& owner, std::optional<Direction> newDir = {}) = 0;
};

}  // namespace qv
