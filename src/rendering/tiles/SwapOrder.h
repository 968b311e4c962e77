#pragma once

#include <unordered_map>

#include "platform/object/Component.h"
#include "rendering/tiles/TileGraphicsSortingMover.h"

namespace qv {

// While two tiles are swapped, draws the one that the player moves in front of all other tiles. Restores the
// sorting order afterwards.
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
