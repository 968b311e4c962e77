/*
 * Does the bookkeeping that the standard effects share: which tiles are claimed and how often, and
 * whether an effect has hit something. Claims are counted in a static map for all effects and in a
 * second map for this one. Both must change together, so that an effect can hand back exactly its
 * own share when it is destroyed.
 */
#include "effects/base/QVDestroyEffect.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void QVDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<DestroyEffect>();
  is.Field("canHitPanels", &QVDestroyEffect::canHitPanels);
}

// ---- Targets and claims ----

void QVDestroyEffect::HoldTarget(AbstractTile& tile) {
  // Must be read before the lock, so that the event is raised only for a tile that could still
  // fall.
  const bool wasFree = tile.Can(TileAbility::FALL);
  freeze.Lock(tile, {TileAbility::FALL});
  if (wasFree) OnTargetHeld(tile);
}

Ref<SceneObject> QVDestroyEffect::SpawnAffectedTileGraphic(const Ref<SceneObject>& model,
                                                           AbstractTile& tile) {
  if (!model || !tile.Model()) return nullptr;
  SceneObject& marker = GetWorld().Instantiate(*model, tile.Model());
  marker.Place().SetLocalPosition({0, 0, 0});
  trails.push_back(marker);
  return marker;
}

bool QVDestroyEffect::IsAlreadyHit(const AbstractTile& tile) {
  return alreadyHitByEffectTile.contains(Ref<AbstractTile>(const_cast<AbstractTile&>(tile)));
}

void QVDestroyEffect::Claim(AbstractTile& tile) {
  ++alreadyHitByEffectTile[tile];
  ++ownClaims[tile];
}

void QVDestroyEffect::ReleaseClaim(const Ref<AbstractTile>& tile) {
  auto own = ownClaims.find(tile);
  // A tile that this effect hasn't claimed is ignored, so that the claims of other effects stay
  // intact.
  if (own == ownClaims.end()) return;
  TakeBack(tile, 1);
  if (--own->second == 0) ownClaims.erase(own);
}

void QVDestroyEffect::TakeBack(const Ref<AbstractTile>& tile, int count) {
  auto all = alreadyHitByEffectTile.find(tile);
  // If two effects claim a tile once each, the shared count is 2. The first release leaves 1, and
  // IsAlreadyHit stays true until the second.
  if (all != alreadyHitByEffectTile.end() && (all->second -= count) <= 0) alreadyHitByEffectTile.erase(all);
}

void QVDestroyEffect::WhenDestroyed() {
  DestroyEffect::WhenDestroyed();
  // Hands back claims that were never released, for instance because the effect was cut short. The
  // static map would otherwise keep reporting these tiles as hit to later effects.
  for (const auto& [tile, count] : ownClaims) TakeBack(tile, count);
  ownClaims.clear();
}

// ---- Hits ----

void QVDestroyEffect::DestroyTile(AbstractTile& tile, bool goesOff) {
  // Judged before Destroy changes the tile's state. An earlier hit is never forgotten.
  hasHit |= tile.Can(TileAbility::BE_DESTROYED) && !tile.IsDestroying();
  tile.destroyedBy = destroyEffectType;
  tile.Destroy({.useEffect = goesOff});
}

void QVDestroyEffect::HitPiece(Match3BoardPiece& piece) {
  hasHit |= piece.GetLayersLeft() > 0;
  piece.HitPiece();
}

void QVDestroyEffect::FinishBooster() {
  if (!hasHit) CancelDestroyEffect();
  Finish();
}

}  // namespace qv
