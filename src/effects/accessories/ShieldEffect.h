#pragma once

#include "effects/base/DestroyEffect.h"

namespace qv {

// A volume that lies over the cells around a place. What it does to them is up to whoever listens to it.
class ShieldEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> shieldTrigger;
  float numNeighborLayersToExplode = 1;

  // Known once it has been put in place.
  Ref<AbstractTile> effectOwner;
  Ref<TilesTriggerListener> triggerListener;

  void InitEffect(AbstractTile* owner, vec3 destroyTriggerPos);
  void InitAndLaunchEffect(AbstractTile*, const EffectParameters&) override {}
};

}  // namespace qv
