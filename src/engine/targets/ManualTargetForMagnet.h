#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class CrystalBombTile;

// Makes crystal bombs prefer one target: the tile on the same object or, if the object is a piece, the tile
// on that piece. If that tile moves away, it remains the target.
class ManualTargetForMagnet : public Component {
 public:
  static void Describe(ClassDescription& is);

  // If true, a blocker stays the target while it has layers. Otherwise, a cage stays the target while it has
  // lives.
  bool UseTileLayer = false;
  Ref<AbstractTile> ownerTile;

  void WhenCreated() override;
  // Finds the tile, unless it is already set.
  void LoadOwnerTile();

 private:
  void HandleOnCrystalBombSeeksManualTargets(CrystalBombTile& bomb);
  void HandleOnCrystalBombChooseManualTarget(CrystalBombTile& bomb, AbstractTile& tile);
  bool OutlivesAHit() const;
};

}  // namespace qv
