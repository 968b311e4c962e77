/*
 * Remembers the tile that a line effect belongs to and fires the animator trigger named after the
 * line's direction.
 */
#include "effects/line/QVDirectional_EffectsController.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVDirectional_EffectsController::Describe(ClassDescription& is) {
  is.Named("QVDirectional_EffectsController");
  is.Field("rendererAnimator", &QVDirectional_EffectsController::rendererAnimator);
}

void QVDirectional_EffectsController::InitComponent(AbstractTile& owner, std::optional<Direction> newDir) {
  ownerTile = owner;
  const auto* lineTile = dynamic_cast<const DirectionalDestroyTile*>(&owner);
  // The caller's direction wins, then the line tile's own. Any other kind of tile without a given
  // direction counts as horizontal.
  const Direction direction = newDir.value_or(lineTile ? lineTile->direction : Direction::Horizontal);
  if (rendererAnimator)
    rendererAnimator->Trigger(*NamesOf(direction).Name(static_cast<long long>(direction)));
}

}  // namespace qv
