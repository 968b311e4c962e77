#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

// Base class for line tiles combined with another power tile. Launches several single-line effects, which do
// the rest.
class LinesEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> directionalEffect;  // template of a single line

 protected:
  LinesEffect() : QVDestroyEffect("Directional") {}

  // Clears the row and the column through this position, and onEitherSide more rows and columns on each side.
  void ShootLines(AbstractTile& lineTile, vec3 centre, int onEitherSide);
};

// Two combined line tiles: clear a row and a column.
class QVDestroyEffect_CrossDirectional : public LinesEffect {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
};

// A line tile combined with a bomb: clears three rows and three columns.
class QVDestroyEffect_TripleCrossDirectional : public LinesEffect {
 public:
  static void Describe(ClassDescription& is);
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;
};

}  // namespace qv
