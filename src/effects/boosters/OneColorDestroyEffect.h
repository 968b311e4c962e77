#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// The kaleidoscope booster: destroys all tiles of the tapped tile's colour, and hits the blockers and cages
// beside them. A volume grows over the board; each tile that it reaches shakes for a moment and is then
// destroyed.
class OneColorDestroyEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  OneColorDestroyEffect() : QVDestroyEffect("LaserCanon") {}

  Ref<SceneObject> graphicEffectPrefab;
  Ref<SceneObject> affectedTileGraphicPrefab;
  Ref<TilesTriggerListener> triggerListener;  // its collider is disabled until the launch
  // ---- Times, in seconds ----
  float effectOnTileDelay = 0.6f;      // seconds between reaching a tile and destroying it
  float colliderScaleDuration = 0.4f;  // seconds until the volume covers the whole board
  float vibrateTime = 0.02f;
  float shakeAmount = 0.05f;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
  void Launch() { Start(LogicChain()); }

 private:
  bool IsValidTarget(const AbstractTile& tile) const;
  Routine LogicChain();
  void LoadPreAffectedTiles();
  Routine DestroyAfterDelay(Ref<AbstractTile> tile);

  int tilesToDestroyCount = 0;
};

}  // namespace qv
