#pragma once

#include "effects/base/AbstractEffectsController.h"

namespace qv {

class Animator;

// Lets the lights of a shot run along its line.
class QVDirectional_EffectsController : public AbstractEffectsController {
 public:
  static void Describe(ClassDescription& is);

  // Its trigger is the name of the direction.
  Ref<Animator> rendererAnimator;

  void InitComponent(AbstractTile& owner, std::optional<Direction> newDir = {}) override;
};

}  // namespace qv
