#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// A bomb's blast: a volume swells over the cells around it. What it reaches trembles, and all of it goes
// at once when it bursts.
class QVDestroyEffect_Bomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  QVDestroyEffect_Bomb() : QVDestroyEffect("Bomb") {}

  float explosionSpreadTime = 0.2f;        // seconds of swelling
  float delayAfterExplosionSpread = 0.2f;  // and from there to the burst
  int numNeighborLayersToExplode = 1;      // rings of cells around the bomb
  Ref<TilesTriggerListener> triggerListener;
  Ref<SceneObject> graphicEffectPrefab;
  Ref<SceneObject> affectedTileEffectPrefab;  // on each tile that it reaches
  float vibrateIterationDuration = 0.02f;
  float shakeAmount = 0.05f;

  void WhenCreated() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  void HoldNeighbours(const AbstractTile& owner);
  bool IsHit(const AbstractTile& tile) const;
  void OnTileEnteredBombTrigger(AbstractTile& tile);
  Routine Explode();
  void Burst();

  std::vector<Ref<AbstractTile>> tilesToDestroy;  // in the order in which they were reached
};

// Two bombs: one explosion of two rings for each of them.
class QVDestroyEffect_BombBomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  QVDestroyEffect_BombBomb() : QVDestroyEffect("Bomb") {}

  Ref<SceneObject> bombEffect;
  int numNeighborLayersToExplode = 2;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
};

}  // namespace qv
