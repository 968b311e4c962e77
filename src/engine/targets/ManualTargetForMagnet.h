#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class CrystalBombTile;

// Draws crystal bombs to one tile before all others: to the tile on its object, or to one after another on
// its piece.
class ManualTargetForMagnet : public Component {
 public:
  static void Describe(ClassDescription& is);

  // It keeps to a blocker for as long as that has layers; otherwise to a cage for as long as that has lives.
  bool UseTileLayer = false;
  Ref<AbstractTile> ownerTile;

  void WhenCreated() override;
  // Finds its tile, unless it has one.
  void LoadOwnerTile();

 private:
  void HandleOnCrystalBombSeeksManualTargets(CrystalBombTile& bomb);
  void HandleOnCrystalBombChooseManualTarget(CrystalBombTile& bomb, AbstractTile& tile);
  bool OutlivesAHit() const;
};

}  // namespace qv
