/*
 * Destroys the tiles of one colour as a growing trigger volume touches them. LogicChain switches
 * on the listener, and each valid tile it reports gets its own DestroyAfterDelay routine. The two
 * are linked by tilesToDestroyCount: a routine raises it at its start and lowers it at its end,
 * and LogicChain finishes only when it is back at zero.
 */
#include "effects/boosters/OneColorDestroyEffect.h"

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "effects/base/TilesTriggerListener.h"
#include "engine/blockers/BlockerTile.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "tiles/TriggerTile.h"

namespace qv {

void OneColorDestroyEffect::Describe(ClassDescription& is) {
  using Effect = OneColorDestroyEffect;
  is.Extends<QVDestroyEffect>();
  is.Named("OneColorDestroyEffect");
  is.Field("graphicEffectPrefab", &Effect::graphicEffectPrefab);
  is.Field("affectedTileGraphicPrefab", &Effect::affectedTileGraphicPrefab);
  is.Field("triggerListener", &Effect::triggerListener);
  is.Field("effectOnTileDelay", &Effect::effectOnTileDelay);
  is.Field("colliderScaleDuration", &Effect::colliderScaleDuration);
  is.Field("vibrateTime", &Effect::vibrateTime);
  is.Field("shakeAmount", &Effect::shakeAmount);
}

void OneColorDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  SetOwner(*owner, owner->Place().Position());
  // A colour bomb has no colour of its own, so let it choose one.
  if (auto* powerTile = dynamic_cast<TriggerTile*>(owner); powerTile && destroyColor == 0)
    destroyColor = powerTile->ChooseDestroyColor();
  Launch();
}

bool OneColorDestroyEffect::IsValidTarget(const AbstractTile& tile) const {
  return IsInReach(tile) && TriggerTile::IsValidTarget(&tile, destroyColor);
}

Routine OneColorDestroyEffect::LogicChain() {
  constexpr float WHOLE_BOARD = 20;
  RequestSFX(0);
  // Holds all matching tiles at once, including those that the volume reaches last.
  LoadPreAffectedTiles();
  ShowGraphic(graphicEffectPrefab);
  triggerListener->OnTileEntered = [this](AbstractTile& tile) {
    if (IsValidTarget(tile)) Start(DestroyAfterDelay(tile));
  };
  // The collider is enabled only after the callback is set, so that the first tiles it touches
  // aren't missed.
  triggerListener->Object().Find<Box>()->SetEnabled(true);
  co_await ScaleTo(triggerListener, WHOLE_BOARD, colliderScaleDuration).Ease(LINEAR);
  // Give the volume time to touch the furthest tiles at its full size.
  co_await Seconds(2 * GetWorld().clock.physicsStep);
  // From now on no routine can be added, so the counter can only fall.
  triggerListener->OnTileEntered = nullptr;
  while (tilesToDestroyCount > 0) co_await NextFrame();
  FinishBooster();
}

void OneColorDestroyEffect::LoadPreAffectedTiles() {
  for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard())
    if (IsValidTarget(*tile)) HoldTarget(*tile);
}

Routine OneColorDestroyEffect::DestroyAfterDelay(Ref<AbstractTile> tile) {
  ++tilesToDestroyCount;
  freeze.Lock(*tile, {TileAbility::FALL, TileAbility::BE_TARGETED});
  freeze.StartShaking(*tile, vibrateTime, shakeAmount);
  const Ref<SceneObject> marker = SpawnAffectedTileGraphic(affectedTileGraphicPrefab, *tile);
  co_await Seconds(effectOnTileDelay);
  if (marker) marker->Destroy();
  // The tile may have gone during the delay. The counter is lowered in either case, or LogicChain
  // would wait forever.
  if (tile) {
    // Needs the tile's cell, so it runs before the tile is destroyed.
    BlockerTile::TryToColateralHitBlockers(tile->BoardPiece(), tile.Get(), DestroyEffectType());
    DestroyTile(*tile);
  }
  --tilesToDestroyCount;
}

}  // namespace qv
