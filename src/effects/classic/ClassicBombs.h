#pragma once

#include "effects/classic/ClassicEffect.h"

namespace qv {

// How a blast of the older family looks and how long it takes.
class ClassicBlast : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<TilesTriggerListener> triggerListener;  // beside a box of one unit
  Ref<SceneObject> bombParticles;
  float explosionSpreadTime = 0.2f;
  float delayAfterExplosionSpread = 0.2f;

 protected:
  ClassicBlast() = default;

  // Breaks the owner and all within so many rings around this place.
  Routine Explode(Ref<AbstractTile> owner, vec3 place, int rings);
};

// A bomb takes its own cell and the ring around it.
class BombDestroyEffect : public ClassicBlast {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine LogicChain(Ref<AbstractTile> owner);
};

// Each of two bombs takes two rings. The rule of the pair sees to the bombs themselves.
class BombBombDestroyEffect : public ClassicBlast {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  static constexpr int numNeighborLayersToExplode = 2;

  Routine LogicChain(Ref<AbstractTile> owner);
};

}  // namespace qv
