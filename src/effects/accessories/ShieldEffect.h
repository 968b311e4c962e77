#pragma once

#include "effects/base/DestroyEffect.h"

namespace qv {

// Places a trigger volume over the cells around a position. The listeners of the volume decide what happens
// to these cells.
class ShieldEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> shieldTrigger;
  float numNeighborLayersToExplode = 1;

  // These fields are set by InitEffect.
  Ref<AbstractTile> effectOwner;
  Ref<TilesTriggerListener> triggerListener;

  void InitEffect(AbstractTile* owner, vec3 destroyTriggerPos);
  void InitAndLaunchEffect(AbstractTile*, const EffectParameters&) override {}
};

}  // namespace qv
