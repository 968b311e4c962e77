#pragma once

#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"

namespace qv {

// A colour bomb alone or swapped with a normal tile: destroys all tiles of its colour.
class QVDestroyEffect_BasicColorBomb : public AbstractQVDestroyEffect_ColorBomb {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine WorkOnTarget(Ref<AbstractTile> tile, int n) override;
};

// Two combined colour bombs: destroy every tile that can have a colour.
class QVDestroyEffect_ColorBombColorBomb : public QVDestroyEffect_BasicColorBomb {
 public:
  static void Describe(ClassDescription& is);

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  bool IsValidTarget(const AbstractTile& tile) const override;
};

}  // namespace qv
