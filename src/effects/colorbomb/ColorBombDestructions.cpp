/*
 * Destroys the targets of a colour bomb directly, without converting them. The combination of two
 * bombs reuses the same WorkOnTarget and changes just the choice of targets.
 */
#include "effects/colorbomb/ColorBombDestructions.h"

#include "engine/blockers/BlockerTile.h"
#include "platform/describe/Describe.h"
#include "tiles/TriggerTile.h"

namespace qv {

void QVDestroyEffect_BasicColorBomb::Describe(ClassDescription& is) {
  is.Extends<AbstractQVDestroyEffect_ColorBomb>();
  is.Named("QVDestroyEffect_BasicColorBomb");
}

Routine QVDestroyEffect_BasicColorBomb::WorkOnTarget(Ref<AbstractTile> tile, int) {
  co_await Seconds(effectOnTileDelay);
  if (tile) {
    // Neighbouring blockers are hit first, while the tile is still on its piece.
    BlockerTile::TryToColateralHitBlockers(tile->BoardPiece(), tile.Get(), DestroyEffectType());
    DestroyTile(*tile);
  }
  // The claim is given up even if the tile vanished during the delay.
  ReleaseClaim(tile);
}

void QVDestroyEffect_ColorBombColorBomb::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect_BasicColorBomb>();
  is.Named("QVDestroyEffect_ColorBombColorBomb");
}

void QVDestroyEffect_ColorBombColorBomb::InitAndLaunchEffect(AbstractTile* owner,
                                                             const EffectParameters& parameters) {
  AbstractQVDestroyEffect_ColorBomb::InitAndLaunchEffect(owner, parameters);
  // Set after the base call, so it replaces any colour stored there.
  destroyColor = 0;
}

bool QVDestroyEffect_ColorBombColorBomb::IsValidTarget(const AbstractTile& tile) const {
  // No colour is compared, so the targets can have different ones.
  return TriggerTile::IsValidTarget(&tile) && tile.canHaveColor;
}

}  // namespace qv
