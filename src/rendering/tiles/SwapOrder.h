#pragma once

#include <unordered_map>

#include "platform/object/Component.h"
#include "rendering/tiles/TileGraphicsSortingMover.h"

namespace qv {

// While two tiles change places, lets the one that the player moves pass in front of all others. Afterwards
// both lie among the others again.
class SwapOrder : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void HandleOnTileOrderChanged(AbstractTile& tile, bool isOnTop);
  void Restore(AbstractTile& tile);

  std::unordered_map<Ref<AbstractTile>, TileGraphicsSortingMover> movers;
};

}  // namespace qv
