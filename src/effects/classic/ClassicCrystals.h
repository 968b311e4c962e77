#pragma once

#include "effects/classic/ClassicEffect.h"

namespace qv {

class ParticleSystem;

// A crystal bomb gathers its power, leaves the board with the tile that it has taken in, and sends a light to
// its target.
class ClassicCrystal : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  // It gathers only with both.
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
  // The light flies to the target; then the effect stands where that was when it was chosen.
  Routine MoveTo(Ref<AbstractTile> target);
};

// A crystal alone: its target goes, and the blockers beside that feel it.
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

// Two crystals do the same to three targets at once.
class CrystalBombCrystalBombDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine LogicChain(EffectParameters parameters) override;
};

// With a bomb: a blast around the target.
class CrystalBombBombDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

  Ref<TilesTriggerListener> triggerListener;  // switched off in the template
  Ref<SceneObject> bombParticles;
  float explosionSpreadTime = 0.2f;
  float delayAfterExplosionSpread = 0.2f;

 protected:
  Routine LogicChain(EffectParameters parameters) override;
};

// With a line tile: a band through the target.
class CrystalBombDirectionalDestroyEffect : public ClassicCrystal {
 public:
  static void Describe(ClassDescription& is);

  // All three are switched off in the template. The band lasts as long as the main particles, less the
  // offset.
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
