#pragma once

#include "tiles/TriggerTile.h"

namespace qv {

// The power tile of a square of four. As long as its template names no effect, it goes like any other tile.
class CrystalBombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void TriggerTileAbility() override { LaunchEffect(); }
};

}  // namespace qv
