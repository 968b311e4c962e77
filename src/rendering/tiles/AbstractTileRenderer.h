#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Base class for tile renderers. Their objects are children of the tile's model. A tile can appear with an
// effect. At the start of a level, the effects wait until the goals have been shown, and then start after a
// random delay for each tile. During play, the effect starts immediately.
class AbstractTileRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  bool hasAppearEffect = false;
  // In seconds. The board waits for the longest appearTime, even if that tile has no appear effect.
  float appearTime = 1.25f;

  AbstractTile* OwnerTile() const { return ownerTile.Get(); }

  void WhenCreated() override;
  // Called once after the renderer has been created for this tile. Reads the required data from the tile,
  // such as a blocker's layers, and initialises the effects controllers on its own object.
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
