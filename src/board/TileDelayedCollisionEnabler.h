#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// For a tile that enters the board while it cannot fall by itself. Keeps the tile behind the spawner's mask
// until it has moved 0.75 cells. Then enables its collider and removes itself.
class TileDelayedCollisionEnabler : public Component {
 public:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  Ref<AbstractTile> tile;
  vec3 initialPosition{0, 0, 0};
};

}  // namespace qv
