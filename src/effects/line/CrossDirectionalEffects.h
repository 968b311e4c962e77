#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// What line tiles do together with another power tile: they shoot several lines at once, and leave the rest
// to those.
class LinesEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> directionalEffect;  // the template of one line

 protected:
  LinesEffect() : QVDestroyEffect("Directional") {}

  // Shoots a row and a column through the tile's cell, and as many on either side.
  void ShootLines(AbstractTile& lineTile, vec3 centre, int onEitherSide);
};

// Two line tiles: a row and a column.
class QVDestroyEffect_CrossDirectional : public LinesEffect {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
};

// A line tile and a bomb: three rows and three columns.
class QVDestroyEffect_TripleCrossDirectional : public LinesEffect {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
};

}  // namespace qv
