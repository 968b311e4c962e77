#pragma once

#include "effects/classic/ClassicEffect.h"

namespace qv {

class ParticleSystem;

// Base class of the classic crystal bombs. The bomb charges, leaves the board together with the tile that it
// was combined with, and sends a trail to its target.
class ClassicCrystal : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  // The bomb only charges if both templates are set.
  Ref<SceneObject> absorbParticlesPrefab;
  Ref<SceneObject> releaseParticlesPrefab;
  float absorbTime = 0.5f;
  Ref<SceneObject> trailPrefab;
  float trailTravelTime = 1;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  ClassicCrystal() = default;

  virtual Routine LogicChain(EffectParameters parameters) = 0;

  bool Gathers() const { return absorbParticlesPrefab && releaseParticlesPrefab; }
  Routine Gather() { return ShowCharge(absorbParticlesPrefab, absorbTime, releaseParticlesPrefab); }
  void LeaveBoard();
  // Sends a trail to the target, then moves the effect to the cell where the target was when the trail
  // started.
  Routine MoveTo(Ref<AbstractTile> target);
};

// A single crystal bomb: destroys its target and hits the blockers beside it.
class CrystalBombDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> impactParticlesPrefab;
  float timeToDestroyAfterHit = 0.2f;

 protected:
  Routine LogicChain(EffectParameters parameters) override;

 private:
  Routine MoveTrailAndDestroyTarget(Ref<AbstractTile> targetTile);
};

// Two combined crystal bombs: destroy three targets at once and hit the blockers beside them.
class CrystalBombCrystalBombDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine LogicChain(EffectParameters parameters) override;
};

// A crystal bomb combined with a bomb: explodes around the target.
class CrystalBombBombDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

  Ref<TilesTriggerListener> triggerListener;  // inactive in the template
  Ref<SceneObject> bombParticles;
  float explosionSpreadTime = 0.2f;
  float delayAfterExplosionSpread = 0.2f;

 protected:
  Routine LogicChain(EffectParameters parameters) override;
};

// A crystal bomb combined with a line tile: clears a line through the target.
class CrystalBombDirectionalDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

  // All three are inactive in the template. The line lasts as long as the main particles, minus
  // durationOffset.
  Ref<TilesTriggerListener> triggerListener;
  Ref<ParticleSystem> mainParticleSystem;
  Ref<ParticleSystem> secondParticleSystem;
  float scaleSpeed = 15.5f;
  float durationOffset = 0;

 protected:
  Routine LogicChain(EffectParameters parameters) override;

 private:
  Routine ActivateDirectionalEffectAndScale(bool isVertical);
};

}  // namespace qv
