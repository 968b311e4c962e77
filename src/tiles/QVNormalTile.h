#pragma once

#include "tiles/NormalTile.h"

namespace qv {

// A normal tile that draws a trail while it is swapped.
class QVNormalTile : public NormalTile {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> travelParticlePrefab;

  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

 private:
  Ref<SceneObject> travelParticle;
};

}  // namespace qv
