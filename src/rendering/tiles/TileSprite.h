#pragma once

#include "platform/draw/SpriteRenderer.h"

namespace qv {

class AbstractTile;

// The sprite of a tile. While the tile comes onto the board from outside, only what is already over the board
// shows.
class TileSprite : public SpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void Draw(Painter& painter) const override;

 private:
  Ref<AbstractTile> tile;
};

}  // namespace qv
