/*
 * Destroys a power tile in two passes of TileDestroy. The first marks it as being destroyed and
 * calls the subclass's ability, which leads to the effect; when that is over, FinishDestruction
 * starts the second pass, which removes the tile. A swap can lock two power tiles into a pair,
 * whose shared effect starts at the end of the swap unless the partner was lost. The remaining
 * functions decide which tiles and colours an effect may choose.
 */
#include "tiles/TriggerTile.h"

#include <algorithm>
#include <set>

#include "board/BoardData.h"
#include "board/ITileSounds.h"
#include "board/Match3BoardRenderer.h"
#include "board/spawning/TileSpawnRule.h"
#include "data/catalogues/ActionTables.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/ITriggersCombined.h"
#include "tiles/TileKind.h"

namespace qv {

void TriggerTile::Describe(ClassDescription& is) {
  is.Extends<AbstractTile>();
  is.Field("triggerEffect", &TriggerTile::triggerEffect);
  is.Field("assetTriggersCombined", &TriggerTile::assetTriggersCombined);
}

void TriggerTile::WhenCreated() {
  AbstractTile::WhenCreated();
  isTrigger = true;
}

void TriggerTile::WhenStarted() {
  // Keeps a colour that was already set; 0 means none.
  if (destroyColor == 0) destroyColor = tileColor;
}

bool TriggerTile::IsValidTarget(const AbstractTile* tile) {
  return tile && tile->Can(TileAbility::BE_DESTROYED) && !tile->IsDestroying() && !tile->IsBroken() &&
         tile->CanBeTarget();
}

bool TriggerTile::IsValidTarget(const AbstractTile* tile, int color) {
  return IsValidTarget(tile) && tile->tileColor == color;
}

bool TriggerTile::CheckIfColorInBoard(int color) const {
  return Board() &&
         std::ranges::any_of(Board()->GetAllTilesOfColorInBoard(color), [](const AbstractTile* tile) {
           // Unlike IsValidTarget, this rejects matched tiles, so a colour found only in current
           // matches counts as absent.
           return !tile->IsMatched() && !tile->IsDestroying() && tile->CanBeTarget();
         });
}

int TriggerTile::ChooseDestroyColor() const {
  // Only use the colours of power tiles if there are no normal tiles.
  std::set<int> ofNormalTiles, ofPowerTiles;
  // Sets hold each colour once: ten tiles of colour 1 and one of colour 2 give {1, 2}, so
  // frequency has no influence.
  if (Board())
    for (const AbstractTile* tile : Board()->GetAllTilesInBoard()) {
      if (tile->tileColor == 0) continue;
      if (tile->tileType == TileKind::NORMAL) ofNormalTiles.insert(tile->tileColor);
      if (tile->isTrigger) ofPowerTiles.insert(tile->tileColor);
    }
  Random& random = GetWorld().random;
  const std::set<int>& colors = ofNormalTiles.empty() ? ofPowerTiles : ofNormalTiles;
  if (!colors.empty()) return random.Pick(colors);
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  // Reached when no normal or power tile on the board has a colour; the slot is an index into
  // genericColors.
  const int slot = random.Range(0, board ? board->maximumNumBoardColors : 1);
  return RuleEntry::genericColors.at(static_cast<std::size_t>(slot));
}

// ---- Swapping with another tile ----

void TriggerTile::RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) {
  AbstractTile::RaiseEventTileSwitchAnimBegan(neighbour);
  // Two power tiles must not swap back during the animation. The old value is kept for
  // RaiseEventTileSwitchAnimEnded to restore.
  if (neighbour && neighbour->isTrigger) canSwitchBackLater = std::exchange(canSwitchBackOnMatchFail, false);
  ITriggersCombined* pairs = ITriggersCombined::Current();
  isTriggerCombined = pairs && neighbour && pairs->PrepareCombinedTriggerTiles(*this, *neighbour);
  if (!isTriggerCombined) return;
  LockInPlaceWith(*neighbour);
  // Keeps other effects from choosing either tile while the pair is forming.
  ownTargetHold = Hold(LocksOn(TileAbility::BE_TARGETED), this);
  partnerTargetHold = Hold(neighbour->LocksOn(TileAbility::BE_TARGETED), this);
}

void TriggerTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  if (!neighbour) {
    // The other tile was lost during the swap, so this tile acts on its own again.
    isTriggerCombined = false;
    SetIsMatched(false);
    ownLock.Release();
    partnerLock.Release();
    ownTargetHold.Release();
    partnerTargetHold.Release();
  }
  // Runs after the release above, so the base class sees a lone tile that is neither matched nor
  // locked by the pair.
  AbstractTile::RaiseEventTileSwitchAnimEnded(neighbour);
  if (std::exchange(canSwitchBackLater, false)) canSwitchBackOnMatchFail = true;
  ITriggersCombined* pairs = ITriggersCombined::Current();
  // The neighbour can't be null here, because the branch above clears isTriggerCombined in that
  // case.
  if (isTriggerCombined && pairs) pairs->StartDestroyForTriggerTiles(*this, *neighbour);
}

void TriggerTile::LockInPlaceWith(AbstractTile& partner) {
  const auto abilities = {TileAbility::BE_MATCHED, TileAbility::BE_MOVED, TileAbility::FALL};
  ownLock = TileLock(*this, abilities, this);
  partnerLock = TileLock(partner, abilities, this);
}

// ---- Effect and destruction ----

void TriggerTile::TileDestroy(DestroyOptions options) {
  // The first pass ends here without removing the tile; a later call with either flag changed goes
  // on to the removal below.
  if (options.useEffect && useDestroyEffect && !isDestroying) {
    isDestroying = true;
    if (Sounds()) Sounds()->ReproduceActivatedAudio();
    TriggerTileAbility();
    return;
  }
  BeforeRemoval();
  FinishTileDestroy(options);
}

void TriggerTile::FinishDestruction() {
  DestroyOptions options;
  // Without this, a tile that hasn't gone off yet would start its effect instead of being removed.
  options.useEffect = false;
  if (!IsGone()) TileDestroy(options);
}

void TriggerTile::BeforeRemoval() {
  // Just the tile that was tapped first reports, so one swap doesn't raise the event twice.
  if (wasTappedFirst && theOtherTileSwitched)
    OnTriggerTilesCombined(tileType, theOtherTileSwitched->tileType);
}

void TriggerTile::LaunchEffect(const EffectParameters& parameters) {
  // From now on, TileDestroy removes the tile instead of setting it off again.
  useDestroyEffect = false;
  ITriggerEffect* effect =
      triggerEffect ? GetWorld().Instantiate(*triggerEffect).Find<ITriggerEffect>() : nullptr;
  // With no template, or no ITriggerEffect on it, nobody would report the end, so the tile
  // finishes its own destruction.
  if (effect)
    effect->InitAndLaunchEffect(this, parameters);
  else
    FinishDestruction();
}

}  // namespace qv
