#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// A booster that acts as a power tile swapped with the tapped tile. Launches the combined effect of the two
// tiles, keeps the tapped tile in place, and lasts until the combined effect is over.
class PairEmulation : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // ---- Combined effects, by type of the tapped tile ----
  Ref<SceneObject> combinedWithNormal;  // also used for types without a template of their own
  Ref<SceneObject> combinedWithColorBomb;
  Ref<SceneObject> combinedWithCrystalBomb;
  Ref<SceneObject> combinedWithBomb;
  Ref<SceneObject> combinedWithDirectional;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) final;

 protected:
  using QVDestroyEffect::QVDestroyEffect;

  virtual Routine Launch() = 0;
  // Instantiates the effect for a tile of this type without launching it.
  DestroyEffect& SpawnEffect(int tileType) const;
  Routine PlayOut(Ref<DestroyEffect> pairEffect);
};

// J6-W3 throws its puffball at the tile, where it acts as a bomb.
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

// Acts as if a colour bomb had been swapped with the tile.
class ColorBombEmulationEffect : public PairEmulation {
 public:
  static void Describe(ClassDescription& is);
  ColorBombEmulationEffect() : PairEmulation("ColorBomb") {}

 private:
  Routine Launch() override;
};

}  // namespace qv
