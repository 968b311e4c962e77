#pragma once

#include "board/BoardCoord.h"
#include "effects/classic/ClassicEffect.h"

namespace qv {

class ParticleSystem;

// Base class of the classic lines. Trigger volumes, called bands, grow from a cell along its row and column.
// A line tile that would clear the same line is destroyed without going off. One that clears the
// perpendicular line still goes off.
class ClassicLines : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  float scaleSpeed = 15.5f;  // units per second, for both ends combined
  float durationOffset = 0;  // the effect ends this many seconds before its particles

 protected:
  explicit ClassicLines(int linesOnEitherSide) : linesOnEitherSide(linesOnEitherSide) {}

  void BeginAt(AbstractTile& owner);
  // Lets the bands grow for this many seconds, then destroys all tiles that they have broken.
  Routine Sweep(float stopTime);
  virtual void BeforeTilesGo() {}

  void OnTileEnteredBand(AbstractTile& tile) override;
  void DestroyCollected(AbstractTile& tile) override;
  void PrepareOtherDirectionals(AbstractTile& tile) const;

 private:
  int linesOnEitherSide;
  BoardCoord centre;
};

// Clears one row or one column, depending on the launch angle.
class DirectionalDestroyEffect : public ClassicLines {
 public:
  static void Describe(ClassDescription& is);
  DirectionalDestroyEffect() : ClassicLines(0) {}

  Ref<ParticleSystem> mainParticleSystem;  // the effect lasts as long as these particles
  Ref<TilesTriggerListener> triggerListener;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  void BeforeTilesGo() override;
  void OnTileEnteredBand(AbstractTile& tile) override;

 private:
  Routine LogicChain();
};

// Two combined line tiles: clear a row and a column at once.
class CrossDirectionalDestroyEffect : public ClassicLines {
 public:
  static void Describe(ClassDescription& is);
  CrossDirectionalDestroyEffect() : ClassicLines(0) {}

  Ref<TilesTriggerListener> triggerListenerH;
  Ref<TilesTriggerListener> triggerListenerV;
  float QVDuration = 1;  // seconds

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine LogicChain();
};

// A line tile combined with a bomb: clears three rows, then three columns. No tiles fall into the centre
// between the two passes.
class CrossTripleDirectionalDestroyEffect : public ClassicLines {
 public:
  static void Describe(ClassDescription& is);
  CrossTripleDirectionalDestroyEffect() : ClassicLines(1) {}

  Ref<TilesTriggerListener> triggerListener;
  Ref<SceneObject> particlesTransform;  // its first particle system sets the duration of a pass

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine LogicChain();
  void LockPiecesAroundEffect();
  void BeginPass(float angle);
};

}  // namespace qv
