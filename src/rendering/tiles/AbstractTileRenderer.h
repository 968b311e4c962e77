#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// The drawing of one tile, below the tile's model. It may begin unseen and appear with an effect: while a
// board is being laid out, when the board says so and each tile at its own moment, so that they come one
// after the other; a tile that is made during play appears at once.
class AbstractTileRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  bool hasAppearEffect = false;
  float appearTime = 1.25f;  // seconds; every board waits for the longest, even if that one has no effect

  AbstractTile* OwnerTile() const { return ownerTile.Get(); }

  void WhenCreated() override;
  // Once, when it has been made for this tile: it reads from the tile what it needs, such as a blocker's
  // layers, and makes the effects controllers of its object ready.
  virtual void Init(AbstractTile& tile);
  void WhenStarted() override;

 protected:
  AbstractTileRenderer() = default;

  virtual void ExecuteAppearEffect() = 0;

 private:
  Routine WaitToExecuteTheAppearEffect();

  Ref<AbstractTile> ownerTile;
};

}  // namespace qv
