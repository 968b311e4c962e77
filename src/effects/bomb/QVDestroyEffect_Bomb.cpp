#include "effects/bomb/QVDestroyEffect_Bomb.h"

#include <algorithm>

#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "effects/base/TilesTriggerListener.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"
#include "tiles/TriggerTile.h"

namespace qv {

namespace {

// The scale of a bomb's model when it explodes.
constexpr float SWOLLEN = 1.45f;

}  // namespace

void QVDestroyEffect_Bomb::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Named("QVDestroyEffect_Bomb");
  is.Field("explosionSpreadTime", &QVDestroyEffect_Bomb::explosionSpreadTime);
  is.Field("delayAfterExplosionSpread", &QVDestroyEffect_Bomb::delayAfterExplosionSpread);
  is.Field("numNeighborLayersToExplode", &QVDestroyEffect_Bomb::numNeighborLayersToExplode);
  is.Field("triggerListener", &QVDestroyEffect_Bomb::triggerListener);
  is.Field("graphicEffectPrefab", &QVDestroyEffect_Bomb::graphicEffectPrefab);
  is.Field("affectedTileEffectPrefab", &QVDestroyEffect_Bomb::affectedTileEffectPrefab);
  is.Field("vibrateIterationDuration", &QVDestroyEffect_Bomb::vibrateIterationDuration);
  is.Field("shakeAmount", &QVDestroyEffect_Bomb::shakeAmount);
}

void QVDestroyEffect_Bomb::WhenCreated() {
  QVDestroyEffect::WhenCreated();
  triggerListener->OnTileEntered = [this](AbstractTile& tile) { OnTileEnteredBombTrigger(tile); };
  // A tile that leaves the volume may fall again, but is still destroyed.
  triggerListener->OnTileExit = [this](AbstractTile& tile) { freeze.Release(tile); };
  NotifyDetectors(*triggerListener);
}

void QVDestroyEffect_Bomb::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  SetOwner(*owner, CellOf(*owner));
  HoldNeighbours(*owner);
  ShowGraphic(graphicEffectPrefab);
  owner->BreakGem(false);
  RequestSFX(0);
  Start(Explode());
}

// Keeps the resting tiles around the bomb in place, so that the explosion reaches them.
void QVDestroyEffect_Bomb::HoldNeighbours(const AbstractTile& owner) {
  const auto* piece = dynamic_cast<Match3BoardPiece*>(owner.BoardPiece());
  if (!piece) return;
  for (const Ref<Match3BoardPiece>& neighbour : piece->Neighbors()) {
    AbstractTile* tile = neighbour ? neighbour->Tile() : nullptr;
    if (tile && !tile->IsMoving() && tile->Can(TileAbility::FALL)) freeze.Lock(*tile, {TileAbility::FALL});
  }
}

bool QVDestroyEffect_Bomb::IsHit(const AbstractTile& tile) const {
  if (!tile.Can(TileAbility::BE_DESTROYED) || tile.IsDestroying() || tile.tileType == TileKind::TIME_BOMB)
    return false;
  if (!IsInReach(tile) || IsAlreadyHit(tile) || ownerTile == &tile) return false;
  const AbstractTile* owner = ownerTile.GetEvenIfDestroyed();
  return !owner->isTriggerCombined || !(owner->theOtherTileSwitched == &tile);
}

void QVDestroyEffect_Bomb::OnTileEnteredBombTrigger(AbstractTile& tile) {
  if (!IsHit(tile)) return;
  Claim(tile);
  tilesToDestroy.push_back(tile);
  SpawnAffectedTileGraphic(affectedTileEffectPrefab, tile);
  freeze.StartShaking(tile, vibrateIterationDuration, shakeAmount,
                      GetWorld().looks.Range(0.0f, 2 * vibrateIterationDuration));
  if (auto* powerTile = dynamic_cast<TriggerTile*>(&tile)) powerTile->destroyColor = destroyColor;
  freeze.Lock(tile, {TileAbility::FALL, TileAbility::BE_TARGETED});
}

Routine QVDestroyEffect_Bomb::Explode() {
  Swell(*triggerListener, numNeighborLayersToExplode, explosionSpreadTime);
  // Don't scale a blocker that a booster uses as the bomb: it may survive the explosion.
  if (ownerTile && ownerTile->Model() && !TileTypeAsset::IsNotNormalNorTrigger(*ownerTile))
    ScaleTo(*ownerTile->Model(), SWOLLEN, explosionSpreadTime + delayAfterExplosionSpread).Ease(OUT_BACK);
  co_await Seconds(explosionSpreadTime + delayAfterExplosionSpread);
  Burst();
}

void QVDestroyEffect_Bomb::Burst() {
  FinishOwner();
  // FinishOwner only handles power tiles, but any tile can act as the bomb.
  if (ownerTile) ownerTile->Destroy();
  freeze.ReleaseTiles();
  RequestSFX(1);
  for (const Ref<AbstractTile>& tile : tilesToDestroy) {
    // Skip tiles that something else is already destroying.
    if (tile && !tile->IsDestroying()) DestroyTile(*tile);
    ReleaseClaim(tile);
  }
  Finish();
}

// ---- Two bombs ----

void QVDestroyEffect_BombBomb::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Named("QVDestroyEffect_BombBomb");
  is.Field("bombEffect", &QVDestroyEffect_BombBomb::bombEffect);
  is.Field("numNeighborLayersToExplode", &QVDestroyEffect_BombBomb::numNeighborLayersToExplode);
}

void QVDestroyEffect_BombBomb::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) {
  SetOwner(*owner, owner->Place().Position());
  if (bombEffect) {
    auto* bomb = GetWorld().Instantiate(*bombEffect).Find<QVDestroyEffect_Bomb>();
    bomb->numNeighborLayersToExplode = numNeighborLayersToExplode;
    bomb->InitAndLaunchEffect(owner, parameters);
    // The swap has moved both tiles to the same spot, so use the tile's position rather than its cell's.
    bomb->Place().SetPosition(owner->Place().Position());
  }
  Finish();
}

}  // namespace qv
