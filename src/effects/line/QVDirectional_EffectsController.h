#pragma once

#include "effects/base/AbstractEffectsController.h"

namespace qv {

class Animator;

// Plays a line effect's light, which is animated along the line.
class QVDirectional_EffectsController : public AbstractEffectsController {
 public:
  static void Describe(ClassDescription& is);

  // Must have a trigger named after each Direction.
  Ref<Animator> rendererAnimator;

  void InitComponent(AbstractTile& owner, std::optional<Direction> newDir = {}) override;
};

}  // namespace qv
