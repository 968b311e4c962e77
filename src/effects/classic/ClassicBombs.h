#pragma once

#include "effects/classic/ClassicEffect.h"

namespace qv {

// Base class of the classic bombs, with the look and the timing of the explosion.
class ClassicBlast : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<TilesTriggerListener> triggerListener;  // on an object with a collider of one unit
  Ref<SceneObject> bombParticles;
  float explosionSpreadTime = 0.2f;
  float delayAfterExplosionSpread = 0.2f;

 protected:
  ClassicBlast() = default;

  // Breaks the owner and all tiles within this many rings around the position.
  Routine Explode(Ref<AbstractTile> owner, vec3 place, int rings);
};

// A single bomb: clears its own cell and the ring around it.
class BombDestroyEffect : public ClassicBlast {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine LogicChain(Ref<AbstractTile> owner);
};

// Two combined bombs: each of them clears two rings. CombinedBombWithBomb destroys the bombs themselves.
class BombBombDestroyEffect : public ClassicBlast {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  static constexpr int numNeighborLayersToExplode = 2;

  Routine LogicChain(Ref<AbstractTile> owner);
};

}  // namespace qv
