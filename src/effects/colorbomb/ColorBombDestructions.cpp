#include "effects/colorbomb/ColorBombDestructions.h"

#include "board/Match3BoardPiece.h"
#include "engine/matching/BreaksBesideMatches.h"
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
    TryToColateralHitBlockers(*tile);
    DestroyTile(*tile);
  }
  GiveUpClaim(tile);
}

void QVDestroyEffect_BasicColorBomb::TryToColateralHitBlockers(const AbstractTile& tile) const {
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(tile.BoardPiece());
  if (!piece) return;
  for (std::size_t side : {0u, 2u, 4u, 6u}) {
    const Ref<Match3BoardPiece>& neighbour = piece->Neighbors()[side];
    AbstractTile* blocker = neighbour ? neighbour->Tile() : nullptr;
    if (auto* breaking = blocker ? blocker->Object().Find<BreaksBesideMatches>() : nullptr)
      breaking->Break(DestroyEffectType());
  }
}

void QVDestroyEffect_ColorBombColorBomb::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect_BasicColorBomb>();
  is.Named("QVDestroyEffect_ColorBombColorBomb");
}

void QVDestroyEffect_ColorBombColorBomb::InitAndLaunchEffect(AbstractTile* owner,
                                                             const EffectParameters& parameters) {
  AbstractQVDestroyEffect_ColorBomb::InitAndLaunchEffect(owner, parameters);
  destroyColor = 0;
}

bool QVDestroyEffect_ColorBombColorBomb::IsValidTarget(const AbstractTile& tile) const {
  return TriggerTile::IsValidTarget(&tile) && tile.canHaveColor;
}

}  // namespace qv
