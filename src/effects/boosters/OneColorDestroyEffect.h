#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// The kaleidoscope: destroys every tile of the tapped tile's colour, and hits the blockers and cages beside
// them. A volume grows over the board; each tile that it reaches trembles for a moment, then goes.
class OneColorDestroyEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  OneColorDestroyEffect() : QVDestroyEffect("LaserCanon") {}

  Ref<SceneObject> graphicEffectPrefab;
  Ref<SceneObject> affectedTileGraphicPrefab;
  Ref<TilesTriggerListener> triggerListener;  // its box is off until the launch
  // ---- Times, in seconds ----
  float effectOnTileDelay = 0.6f;      // from a tile's being reached to its end
  float colliderScaleDuration = 0.4f;  // in which the volume reaches the whole board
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
