#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// A booster that plays the partner of the tapped tile: it destroys nothing itself, but launches what the two
// would do if they were swapped. It keeps the tile in its place and lasts until that effect is over.
class PairEmulation : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // ---- The effects, by the kind of the tapped tile ----
  Ref<SceneObject> combinedWithNormal;  // also for every kind that is not named
  Ref<SceneObject> combinedWithColorBomb;
  Ref<SceneObject> combinedWithCrystalBomb;
  Ref<SceneObject> combinedWithBomb;
  Ref<SceneObject> combinedWithDirectional;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) final;

 protected:
  using QVDestroyEffect::QVDestroyEffect;

  virtual Routine Launch() = 0;
  // The effect for a tile of this type, not yet launched.
  DestroyEffect& SpawnEffect(int tileType) const;
  Routine PlayOut(Ref<DestroyEffect> pairEffect);
};

// J6-W3 throws its puffball, a bomb, at the tile.
class J6W3_Bomb_DestroyEffect : public PairEmulation {
 public:
  static void Describe(ClassDescription& is);
  J6W3_Bomb_DestroyEffect() : PairEmulation("J6W3_Bomb") {}

  Ref<SceneObject> FX_J6W3_Prefab;
  float throwDuration = 0.4f;  // seconds until the bomb lands

 private:
  Routine Launch() override;
  void GiveBombToCarry(AbstractTile& crystalBomb) const;
};

// The tile acts as if a colour bomb had been swapped with it.
class ColorBombEmulationEffect : public PairEmulation {
 public:
  static void Describe(ClassDescription& is);
  ColorBombEmulationEffect() : PairEmulation("ColorBomb") {}

 private:
  Routine Launch() override;
};

}  // namespace qv
