#pragma once

#include "board/BoardCoord.h"
#include "effects/classic/ClassicEffect.h"

namespace qv {

class ParticleSystem;

// Bands that stretch out of a cell along rows and columns. A line tile whose line they clear anyway goes
// without shooting; one that lies across still does.
class ClassicLines : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  float scaleSpeed = 15.5f;  // units a second, both ends together
  float durationOffset = 0;  // it ends so much earlier than its particles

 protected:
  explicit ClassicLines(int linesOnEitherSide) : linesOnEitherSide(linesOnEitherSide) {}

  void BeginAt(AbstractTile& owner);
  // The bands that it has stretched grow for so long; then all that they have broken goes.
  Routine Sweep(float stopTime);
  virtual void BeforeTilesGo() {}

  void OnTileEnteredBand(AbstractTile& tile) override;
  void DestroyCollected(AbstractTile& tile) override;
  void PrepareOtherDirectionals(AbstractTile& tile) const;

 private:
  int linesOnEitherSide;
  BoardCoord centre;
};

// One row or one column, by the angle with which it is launched.
class DirectionalDestroyEffect : public ClassicLines {
 public:
  static void Describe(ClassDescription& is);
  DirectionalDestroyEffect() : ClassicLines(0) {}

  Ref<ParticleSystem> mainParticleSystem;  // it lasts as long as these
  Ref<TilesTriggerListener> triggerListener;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  void BeforeTilesGo() override;
  void OnTileEnteredBand(AbstractTile& tile) override;

 private:
  Routine LogicChain();
};

// Two line tiles: a row and a column at once.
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

// A line tile and a bomb: three rows, and then three columns. Nothing falls into the middle in between.
class CrossTripleDirectionalDestroyEffect : public ClassicLines {
 public:
  static void Describe(ClassDescription& is);
  CrossTripleDirectionalDestroyEffect() : ClassicLines(1) {}

  Ref<TilesTriggerListener> triggerListener;
  Ref<SceneObject> particlesTransform;  // its first particles say how long a pass takes

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  Routine LogicChain();
  void LockPiecesAroundEffect();
  void BeginPass(float angle);
};

}  // namespace qv
