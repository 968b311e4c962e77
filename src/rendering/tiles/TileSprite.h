#pragma once

#include "platform/draw/SpriteRenderer.h"

namespace qv {

class AbstractTile;

// The sprite of a tile. While the tile enters the board from outside, the part that is still outside is
// clipped.
class TileSprite : public SpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void Draw(Painter& painter) const override;

 private:
  Ref<AbstractTile> tile;
};

}  // namespace qv
