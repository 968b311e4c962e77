#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// A bomb's explosion. A trigger volume grows over the surrounding cells; the tiles that it reaches shake and
// are then destroyed together.
class QVDestroyEffect_Bomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  QVDestroyEffect_Bomb() : QVDestroyEffect("Bomb") {}

  float explosionSpreadTime = 0.2f;        // seconds until the volume has reached its full size
  float delayAfterExplosionSpread = 0.2f;  // seconds between the full size and the destruction of the tiles
  int numNeighborLayersToExplode = 1;      // rings of cells around the bomb
  Ref<TilesTriggerListener> triggerListener;
  Ref<SceneObject> graphicEffectPrefab;
  Ref<SceneObject> affectedTileEffectPrefab;  // shown on each tile that the volume reaches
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

// Two combined bombs: each of them explodes over two rings of cells.
class QVDestroyEffect_BombBomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  QVDestroyEffect_BombBomb() : QVDestroyEffect("Bomb") {}

  Ref<SceneObject> bombEffect;
  int numNeighborLayersToExplode = 2;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
};

}  // namespace qv
