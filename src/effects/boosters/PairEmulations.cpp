/*
 * Plays the effect of a combined pair on a single owner tile, without a swap. PairEmulation
 * prepares the owner and starts the subclass's Launch, which settles on a tile type, has
 * SpawnEffect turn it into an effect instance and hands that to PlayOut. PlayOut launches the
 * instance on the owner and finishes once it is gone. The bomb variant waits for a throw first,
 * while the colour bomb variant starts at once.
 */
#include "effects/boosters/PairEmulations.h"

#include "board/AbstractBoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/BombTile.h"
#include "tiles/TileKind.h"

namespace qv {

void PairEmulation::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Field("combinedWithNormal", &PairEmulation::combinedWithNormal);
  is.Field("combinedWithColorBomb", &PairEmulation::combinedWithColorBomb);
  is.Field("combinedWithCrystalBomb", &PairEmulation::combinedWithCrystalBomb);
  is.Field("combinedWithBomb", &PairEmulation::combinedWithBomb);
  is.Field("combinedWithDirectional", &PairEmulation::combinedWithDirectional);
}

void PairEmulation::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  SetOwner(*owner, owner->Place().Position());
  freeze.Lock(*owner, {TileAbility::FALL, TileAbility::BE_MOVED, TileAbility::BE_MATCHED});
  // Clear the reference to the partner of an earlier swap.
  owner->theOtherTileSwitched = nullptr;
  Start(Launch());
}

DestroyEffect& PairEmulation::SpawnEffect(int tileType) const {
  // Directional types are tested first, and a type that matches no case gets combinedWithNormal.
  // The chosen reference must be set, because it is dereferenced below.
  const Ref<SceneObject>& model = TileKind::IsDirectional(tileType)    ? combinedWithDirectional
                                  : tileType == TileKind::BOMB         ? combinedWithBomb
                                  : tileType == TileKind::COLOR_BOMB   ? combinedWithColorBomb
                                  : tileType == TileKind::CRYSTAL_BOMB ? combinedWithCrystalBomb
                                                                       : combinedWithNormal;
  return *GetWorld().Instantiate(*model).Find<DestroyEffect>();
}

// The wait below ends when the spawned effect is gone and its reference turns null, so this effect
// outlasts it.
Routine PairEmulation::PlayOut(Ref<DestroyEffect> pairEffect) {
  // The combined effect replaces the power tile's own effect.
  if (ownerTile->isTrigger) ownerTile->useDestroyEffect = false;
  EffectParameters parameters;
  parameters.usesOwnerColor = true;
  pairEffect->InitAndLaunchEffect(ownerTile.Get(), parameters);
  while (pairEffect) co_await NextFrame();
  Finish();
}

// ---- J6-W3's bomb ----

void J6W3_Bomb_DestroyEffect::Describe(ClassDescription& is) {
  is.Extends<PairEmulation>();
  is.Named("J6W3_Bomb_DestroyEffect");
  is.Field("FX_J6W3_Prefab", &J6W3_Bomb_DestroyEffect::FX_J6W3_Prefab);
  is.Field("throwDuration", &J6W3_Bomb_DestroyEffect::throwDuration);
}

Routine J6W3_Bomb_DestroyEffect::Launch() {
  ShowOnBoard(FX_J6W3_Prefab, Place().Position());
  co_await Seconds(throwDuration);
  // The target is checked again, because the board may have changed during the throw.
  if (!TriggerTile::IsValidTarget(ownerTile.Get())) {
    CancelDestroyEffect();
    co_return Finish();
  }
  const int type = ownerTile->tileType;
  // PlayOut asks for the owner's colour, so a colour bomb has to be given one before that.
  if (type == TileKind::COLOR_BOMB)
    ownerTile->tileColor = static_cast<TriggerTile&>(*ownerTile).ChooseDestroyColor();
  // InitAndLaunchEffect has cleared the partner, so a bomb takes its place before the combined
  // effect starts.
  if (type == TileKind::CRYSTAL_BOMB) GiveBombToCarry(*ownerTile);
  co_await PlayOut(SpawnEffect(type));
}

// Creates a bomb for the crystal bomb to carry. It is never visible on the board.
void J6W3_Bomb_DestroyEffect::GiveBombToCarry(AbstractTile& crystalBomb) const {
  const int color = static_cast<TriggerTile&>(crystalBomb).ChooseDestroyColor();
  auto* bomb =
      dynamic_cast<BombTile*>(Match3BoardRenderer::Active()->SpawnSpecificTile(TileKind::BOMB, color));
  if (!bomb) return;
  // Switched off before the fake destruction below, so that the bomb doesn't play its own effect.
  bomb->affectsGravity = bomb->spawnTimeBomb = bomb->useDestroyEffect = false;
  bomb->destroyedBy = "Fake";
  bomb->TileFakeDestruction(false);
  bomb->SetBoardPiece(crystalBomb.BoardPiece());
  crystalBomb.theOtherTileSwitched = bomb;
  crystalBomb.isTriggerCombined = true;
}

// ---- Colour bomb ----

void ColorBombEmulationEffect::Describe(ClassDescription& is) {
  is.Extends<PairEmulation>();
  is.Named("ColorBombEmulationEffect");
}

Routine ColorBombEmulationEffect::Launch() {
  const auto* bars = dynamic_cast<MetalGemBlockerTile*>(ownerTile.Get());
  // A tile behind metal bars decides the type, but PlayOut still works on ownerTile.
  const AbstractTile& tile = bars && bars->GetInnerTileInCage() ? *bars->GetInnerTileInCage() : *ownerTile;
  // This cast throws if the effect is of another kind, so any prefab that can be chosen here must
  // hold a colour bomb effect.
  auto& colorBomb = dynamic_cast<AbstractQVDestroyEffect_ColorBomb&>(SpawnEffect(tile.tileType));
  colorBomb.sendGraphicEffectToFXPool = colorBomb.launchGraphicEffectEarly = true;
  co_await PlayOut(colorBomb);
}

}  // namespace qv
