#include "tiles/TriggerTile.h"

#include "board/ITileSounds.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/ITriggersCombined.h"

namespace qv {

void TriggerTile::Describe(ClassDescription& is) {
  is.Extends<AbstractTile>();
  is.Field("triggerEffect", &TriggerTile::triggerEffect);
}

void TriggerTile::WhenCreated() {
  AbstractTile::WhenCreated();
  isTrigger = true;
}

void TriggerTile::WhenStarted() {
  if (destroyColor == 0) destroyColor = tileColor;
}

bool TriggerTile::IsValidTarget(const AbstractTile* tile) {
  return tile && tile->Can(TileAbility::BE_DESTROYED) && !tile->IsDestroying() && !tile->IsBroken() &&
         tile->CanBeTarget();
}

bool TriggerTile::IsValidTarget(const AbstractTile* tile, int color) {
  return IsValidTarget(tile) && tile->tileColor == color;
}

// ---- Swapped with another tile ----

void TriggerTile::RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) {
  AbstractTile::RaiseEventTileSwitchAnimBegan(neighbour);
  if (neighbour && neighbour->isTrigger) canSwitchBackOnMatchFail = false;
  ITriggersCombined* pairs = ITriggersCombined::Current();
  isTriggerCombined = pairs && neighbour && pairs->PrepareCombinedTriggerTiles(*this, *neighbour);
  if (!isTriggerCombined) return;
  StandStillWith(*neighbour);
  ownHiding = Hold(LocksOn(TileAbility::BE_TARGETED), this);
  partnerHiding = Hold(neighbour->LocksOn(TileAbility::BE_TARGETED), this);
}

void TriggerTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  AbstractTile::RaiseEventTileSwitchAnimEnded(neighbour);
  if (neighbour && neighbour->isTrigger) canSwitchBackOnMatchFail = true;
  if (neighbour) {
    ITriggersCombined* pairs = ITriggersCombined::Current();
    if (isTriggerCombined && pairs) pairs->StartDestroyForTriggerTiles(*this, *neighbour);
    return;
  }
  // The other one was lost on the way: this one is on its own again.
  isTriggerCombined = false;
  ownStillness.GiveBack();
  partnerStillness.GiveBack();
  ownHiding.GiveBack();
  partnerHiding.GiveBack();
}

void TriggerTile::StandStillWith(AbstractTile& partner) {
  const auto abilities = {TileAbility::BE_MATCHED, TileAbility::BE_MOVED, TileAbility::FALL};
  ownStillness = TileLock(*this, abilities, this);
  partnerStillness = TileLock(partner, abilities, this);
}

// ---- Going off, and going ----

void TriggerTile::TileDestroy(DestroyOptions options) {
  if (options.useEffect && useDestroyEffect && !isDestroying) {
    isDestroying = true;
    if (Sounds()) Sounds()->ReproduceActivatedAudio();
    TriggerTileAbility();
    return;
  }
  BeforeItGoes();
  FinishTileDestroy(options);
}

void TriggerTile::FinishDestruction() {
  DestroyOptions options;
  options.useEffect = false;
  if (!IsGone()) TileDestroy(options);
}

void TriggerTile::BeforeItGoes() {
  if (wasTappedFirst && theOtherTileSwitched)
    OnTriggerTilesCombined(tileType, theOtherTileSwitched->tileType);
}

void TriggerTile::LaunchEffect(const EffectParameters& parameters) {
  useDestroyEffect = false;
  ITriggerEffect* effect =
      triggerEffect ? GetWorld().Instantiate(*triggerEffect).Find<ITriggerEffect>() : nullptr;
  if (effect)
    effect->InitAndLaunchEffect(this, parameters);
  else
    FinishDestruction();
}

}  // namespace qv
