/*
 * Carries out a booster's effect on the board. Activate either spawns the effect at once or waits
 * for taps, which HandleTap sorts into cages, tiles and blank cells before LaunchAt or DestroyTile
 * acts on them. SpawnEffect then creates the effect and keeps it in destroyEffect, which the
 * handlers of the shared DestroyEffect events use to recognise their own effect. The action
 * completes at launch or, with needsInstantiationOnTileTap, when the effect finishes. Deactivate
 * ends the wait for taps and lets go of the effect.
 */
#include "levelflow/boosters/PowerUpEffect.h"

#include "core/AudioEventsBroadcaster.h"
#include "effects/base/DestroyEffect.h"
#include "effects/base/DestroyEffectDetector.h"
#include "effects/boosters/BoardTouch.h"
#include "engine/cages/CagePanel.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/TileKind.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void PowerUpEffect::PUPSoundEvent::Describe(ClassDescription& is) {
  is.Field("audioEvent", &PUPSoundEvent::audioEvent);
  is.Field("delay", &PUPSoundEvent::delay);
}

void PowerUpEffect::Describe(ClassDescription& is) {
  is.Named("PowerUpEffect");
  is.Field("effect", &PowerUpEffect::effect);
  is.Field("effectRotation", &PowerUpEffect::effectRotation);
  is.Field("isInstant", &PowerUpEffect::isInstant);
  is.Field("needsInstantiation", &PowerUpEffect::needsInstantiation);
  is.Field("needsInstantiationOnTileTap", &PowerUpEffect::needsInstantiationOnTileTap);
  is.Field("isSimplyDestroyTile", &PowerUpEffect::isSimplyDestroyTile);
  is.Field("canRemoveAllLayersFromPiece", &PowerUpEffect::canRemoveAllLayersFromPiece);
  is.Field("tappedTileNeedsColor", &PowerUpEffect::tappedTileNeedsColor);
  is.Field("isBlaster", &PowerUpEffect::isBlaster);
  is.Field("canTargetBlankPieces", &PowerUpEffect::canTargetBlankPieces);
  is.Field("effectSound", &PowerUpEffect::effectSound);
  is.Field("firstTimeM7VZAudio", &PowerUpEffect::firstTimeM7VZAudio);
}

// These events are raised for every effect on the board, so each handler first compares the sender
// with destroyEffect.
void PowerUpEffect::WhenCreated() {
  DestroyEffect::OnDestroyEffectCanceled.Subscribe(this, &PowerUpEffect::HandleOnDestroyEffectCanceled);
  DestroyEffect::OnDestroyEffectManualPartEnded.Subscribe(
      this, &PowerUpEffect::HandleOnDestroyEffectManualPartEnded);
  DestroyEffect::OnDestroyEffectFinished.Subscribe(this, &PowerUpEffect::HandleOnDestroyEffectFinished);
}

void PowerUpEffect::Activate() {
  wasDestroyEffectCanceled = false;
  if (isInstant || needsInstantiation) {
    // An instant effect can't be cancelled from the start. One that the player controls can be,
    // until its manual part has ended.
    isUnderWay = !needsInstantiation;
    return SpawnEffect(nullptr, *effect, {});
  }
  // Also receive taps on cells without a tile.
  TobrinInputManager& input = *TobrinInputManager::Instance();
  // The old value is kept so that StopWaitingForTap can restore it.
  previousNotifyNullTap = std::exchange(input.NotifyNullTap, true);
  taps = input.Tap.Subscribe(this, &PowerUpEffect::HandleTap);
  isWaitingForTap = true;
}

void PowerUpEffect::Deactivate() {
  StopWaitingForTap();
  isUnderWay = false;
  // Cleared before the effect is destroyed, so events raised by its destruction no longer match.
  // After a normal finish it is already null and nothing is destroyed.
  const Ref<DestroyEffect> launched = std::exchange(destroyEffect, nullptr);
  if (needsInstantiation && launched) launched->Object().Destroy();
}

void PowerUpEffect::StopWaitingForTap() {
  // SpawnEffect, Deactivate and WhenDestroyed can all call this for the same wait. Only the first
  // call may restore NotifyNullTap, as a later one could overwrite a newer value.
  if (!std::exchange(isWaitingForTap, false)) return;
  taps.End();
  if (TobrinInputManager::IsInstanceValid())
    TobrinInputManager::Instance()->NotifyNullTap = previousNotifyNullTap;
}

// ---- Handling taps ----

void PowerUpEffect::HandleTap(const FingerRecord& finger) {
  if (!BoardTouch::IsForBoard(*finger)) return;
  Match3BoardPiece* piece = BoardTouch::PieceAt(finger->start);
  AbstractTile* tile = BoardTouch::TileOf(*finger);
  // A character's tile covers several cells, so target the cell that was tapped.
  if (dynamic_cast<CharacterAuxiliarTile*>(tile)) tile = nullptr;
  // A cage takes precedence over the tile beneath it.
  if (const Cage* cage = piece ? BoardTouch::CageOver(*piece) : nullptr)
    TapCage(*cage, *piece);
  else if (tile)
    TapTile(*tile);
  else if (piece && canTargetBlankPieces)
    TapBlankPiece(*piece);
}

void PowerUpEffect::TapTile(AbstractTile& tile) {
  if (tappedTileNeedsColor && !tile.canHaveColor && tile.tileType != TileKind::COLOR_BOMB) return;
  if (tile.IsDestroying() || tile.isTileSwitching || tile.outOfCamera) return;
  // Branches off before the movement check below, so this kind of booster can also hit a falling
  // tile.
  if (isSimplyDestroyTile) return DestroyTile(tile);
  // Only the blaster can follow a falling tile.
  if (!tile.CanBeTarget() || (tile.IsMoving() && !isBlaster)) return;
  if ((isBlaster || tappedTileNeedsColor) && !tile.Can(TileAbility::BE_DESTROYED)) return;
  // The filter is read from the effect's model, so an unsuitable tile is rejected before anything
  // is created.
  if (const auto* filter = effect->Find<ITileFilter>(); filter && !filter->IsValidTile(&tile)) return;
  LaunchAt(&tile, nullptr);
}

void PowerUpEffect::TapBlankPiece(Match3BoardPiece& piece) {
  if (isSimplyDestroyTile) return;
  // The blaster needs at least one layer to damage: a cell with 0 layers is refused, unless it has
  // a DestroyEffectDetector. Other boosters accept any cell that isn't empty.
  const bool isValidTarget = isBlaster ? piece.GetLayersLeft() >= 1 : !piece.IsEmpty();
  if (isValidTarget || piece.Object().Find<DestroyEffectDetector>()) LaunchAt(nullptr, &piece);
}

void PowerUpEffect::TapCage(const Cage& cage, const Match3BoardPiece& piece) {
  AuxiliarTile* handle = cage.GetAuxiliarTile();
  if (isSimplyDestroyTile || tappedTileNeedsColor || !handle || !handle->CanBeTarget()) return;
  // The blaster aims at a rectangular cage as a whole, other boosters at the tapped cell.
  if (!isBlaster || !dynamic_cast<const CagePanel*>(&cage))
    handle->Place().SetPosition(piece.Place().Position());
  if (isBlaster) handle->cantBeTarget = true;
  LaunchAt(handle, nullptr);
}

void PowerUpEffect::LaunchAt(AbstractTile* tile, Match3BoardPiece* piece) {
  EffectParameters parameters;
  parameters.angle = effectRotation;
  parameters.tappedPiece = piece;
  // Set before ManualPartEnded, so listeners to that event can no longer cancel the booster.
  isUnderWay = true;
  ManualPartEnded();
  SpawnEffect(tile, *effect, parameters);
}

void PowerUpEffect::DestroyTile(AbstractTile& targetTile) {
  // Returns without completing the action, so the booster stays selected and the player can tap
  // another tile.
  if (!targetTile.CanBeTarget() || !targetTile.Can(TileAbility::BE_DESTROYED))
    return LogError("Failed blasting the tile, implement fail simple Destroy logic here");
  // Looked up while the tile is still on its cell, because the layers are cleared only after the
  // tile has been destroyed.
  auto* floor = dynamic_cast<LayeredBoardPiece*>(targetTile.BoardPiece());
  PlaySoundEffect();
  targetTile.Destroy();
  ActionComplete();
  if (canRemoveAllLayersFromPiece && floor) floor->ManualSetLayers(0);
}

// ---- The effect ----

void PowerUpEffect::SpawnEffect(AbstractTile* targetTile, const SceneObject& model,
                                const EffectParameters& parameters) {
  StopWaitingForTap();
  hasEffectWorked = false;
  // Assigned before the launch, so events that the effect raises while launching are already
  // recognised.
  destroyEffect = GetWorld().Instantiate(model).Find<DestroyEffect>();
  destroyEffect->OnEffectFinished.Subscribe(this, [this](DestroyEffect&) { hasEffectWorked = true; });
  destroyEffect->InitAndLaunchEffect(targetTile, parameters);
  PlaySoundEffect();
  OnPUPUsed(*this);
  if (!needsInstantiationOnTileTap) ActionComplete();
}

// Only notes the cancellation. The action completes when the effect's finished event arrives.
void PowerUpEffect::HandleOnDestroyEffectCanceled(DestroyEffect& cancelled) {
  if (destroyEffect == &cancelled) wasDestroyEffectCanceled = true;
}

void PowerUpEffect::HandleOnDestroyEffectManualPartEnded(DestroyEffect& steered) {
  if (destroyEffect != &steered) return;
  isUnderWay = true;
  ManualPartEnded();
}

void PowerUpEffect::HandleOnDestroyEffectFinished(DestroyEffect& finished) {
  if (destroyEffect != &finished) return;
  isUnderWay = false;
  if (hasToUseTutorial && needsInstantiation && wasDestroyEffectCanceled) return Activate();
  // Cleared before ActionComplete, whose handler calls Deactivate, which would otherwise destroy a
  // player-controlled effect.
  destroyEffect = nullptr;
  // An effect that was destroyed early never set hasEffectWorked, so it counts as cancelled and
  // the booster isn't launched.
  wasDestroyEffectCanceled |= !hasEffectWorked;
  ActionComplete();
}

void PowerUpEffect::PlaySoundEffect() {
  // Each sound runs in its own routine, so delays count from the launch and don't add up. With
  // delays of 0.5 and 1, the second sound plays after 1 second, not 1.5.
  for (const PUPSoundEvent& sound : effectSound) Start(PlaySound(sound));
}

// Takes the sound by value, because the routine can still be waiting after the caller's loop has
// ended.
Routine PowerUpEffect::PlaySound(PUPSoundEvent sound) {
  if (sound.delay > 0) co_await Seconds(sound.delay);
  AudioEventsBroadcaster::SendAudioEvent(sound.audioEvent);
}

}  // namespace qv
