#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Hides a newly spawned tile behind the spawner's mask and disables its collider until the tile has moved
// 0.75 cells. Then removes itself.
class TileDelayedCollisionEnabler : public Component {
 public:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  Ref<AbstractTile> tile;
  vec3 initialPosition{0, 0, 0};
};

}  // namespace qv
