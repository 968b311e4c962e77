#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Keeps a tile that comes out of a spawner's queue behind the spawner's mask, and out of reach, until it has
// moved most of a cell. Then it goes.
class TileDelayedCollisionEnabler : public Component {
 public:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  Ref<AbstractTile> tile;
  vec3 initialPosition{0, 0, 0};
};

}  // namespace qv
