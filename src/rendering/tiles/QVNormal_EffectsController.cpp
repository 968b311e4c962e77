/*
 * Drives a tile's glow, scale and shake from touch, swap and hit events. Events arrive for all
 * tiles, so a handler first checks that its own tile is concerned. Three flags carry the state
 * between events: isGlowing is the last glow direction sent to the animator, isGlowPermanent keeps
 * the glow when a finger lifts, and isSwitching leaves the reset to the swap's outcome.
 * InitComponent must run first, because it sets the tile, the animator and the scale that the
 * other methods return to.
 */
#include "rendering/tiles/QVNormal_EffectsController.h"

#include "board/AbstractTile.h"
#include "core/LevelHolds.h"
#include "effects/base/QVDestroyEffect.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Touch.h"
#include "rendering/tiles/QVTileRendererAnimatorOptimization.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void QVNormal_EffectsController::Describe(ClassDescription& is) {
  is.Named("QVNormal_EffectsController");
  is.Field("scaleMultiplier", &QVNormal_EffectsController::scaleMultiplier);
  is.Field("scaleAnimDuration", &QVNormal_EffectsController::scaleAnimDuration);
}

void QVNormal_EffectsController::InitComponent(AbstractTile& owner, std::optional<Direction>) {
  ownerTile = owner;
  rendererAnimator = Object().Find<Animator>();
  // A tile without a model gets no subscriptions, so it doesn't react to touches, swaps or hits.
  if (!owner.Model()) return;
  // Read once, before any scaling. Later resets return to this value, not to the current scale,
  // which may be halfway through a tween.
  originalScale = ownerTile->Model()->Place().LocalScale();
  Touch& touch = GetWorld().Get<Touch>();
  touch.onDown.Subscribe(this, &QVNormal_EffectsController::HandleOnFingerDown);
  touch.onUp.Subscribe(this, &QVNormal_EffectsController::HandleOnFingerUp);
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(
      this, &QVNormal_EffectsController::HandleOnUserStartedTilesSwitch);
  BoardAnimations::OnUserTilesSwitchBad.Subscribe(this,
                                                  &QVNormal_EffectsController::HandleOnUserTilesSwitchBad);
  BoardAnimations::OnUserTilesSwitchReturned.Subscribe(
      this, &QVNormal_EffectsController::HandleOnUserTilesSwitchReturned);
  Match3TurnDirector::OnNewMove.Subscribe(this, &QVNormal_EffectsController::HandleOnNewMove);
  AbstractTile::OnBreakGemEvent.Subscribe(this, &QVNormal_EffectsController::HandleOnBreakGem);
  QVDestroyEffect::OnTileScalePunchDisable.Subscribe(this, [this](AbstractTile& tile) {
    if (&tile == ownerTile.Get()) DisableScalePunch();
  });
}

bool QVNormal_EffectsController::IsOneOf(const AbstractTile& first, const AbstractTile* second) const {
  return &first == ownerTile.Get() || second == ownerTile.Get();
}

// ---- Touch ----

void QVNormal_EffectsController::HandleOnFingerDown(const FingerRecord& finger) {
  if (!ownerTile || finger->startObject != &ownerTile->Object() || LevelHolds::tileInput.IsHeld()) return;
  if (TobrinInputManager::IsInstanceValid() && !TobrinInputManager::Instance()->AreTouchesEnabled()) return;
  if (isGlowing || !rendererAnimator) return;
  // A touch counts only while the glow is off or fading out. In other animator states the tile
  // keeps its size and glow.
  if (!rendererAnimator->IsIn("IdleNotGlowing") && !rendererAnimator->IsIn("GlowBackward")) return;
  ScaleModelTo(ownerTile->Model()->Place().LocalScale() * scaleMultiplier);
  SetGlowing(true);
}

void QVNormal_EffectsController::HandleOnFingerUp(const FingerRecord&) {
  // isGlowing takes the place of a tile check here: tiles that weren't lit up return at once.
  // During a swap the tile stays lit until a swap or move handler resets it.
  if (!isGlowing || isGlowPermanent || isSwitching) return;
  ScaleModelTo(originalScale);
  SetGlowing(false);
}

// ---- Swaps ----

void QVNormal_EffectsController::HandleOnUserStartedTilesSwitch(AbstractTile& moved, AbstractTile*) {
  if (&moved != ownerTile.Get()) return;
  isSwitching = true;
  // Stops the growth where it is, so the tile keeps its current size during the swap.
  scaleTween.Kill();
}

void QVNormal_EffectsController::HandleOnUserTilesSwitchBad(AbstractTile& moved, AbstractTile* other) {
  if (!IsOneOf(moved, other)) return;
  isSwitching = false;
  // The other tile may never have been touched. It then keeps its scale but still shakes.
  if (isGlowing) CancelPermanentGlow();
  EnableAndPlay(rendererAnimator, "FailSwitch");
}

// Resets the tile if the other tile was destroyed during the swap. This doesn't count as a failed swap, so
// the tile doesn't shake.
void QVNormal_EffectsController::HandleOnUserTilesSwitchReturned(AbstractTile& moved, AbstractTile*) {
  // std::exchange reads and clears the flag in one step, so a repeated event, or one without a
  // started swap, changes nothing.
  if (&moved == ownerTile.Get() && std::exchange(isSwitching, false)) CancelPermanentGlow();
}

// Resets a swapped tile that isn't part of the match as soon as the move starts.
void QVNormal_EffectsController::HandleOnNewMove(AbstractTile& moved, AbstractTile* other) {
  // A matched tile keeps its glow and size.
  if (!IsOneOf(moved, other) || ownerTile->IsMatched()) return;
  // The flags are read when this callback runs, not when the move is announced, so changes made in
  // between count.
  Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(this, TurnStates::Basic, 0, [this](Hold) {
    // Must come before SetGlowing(false), which clears isGlowing and would make this test fail.
    if (isGlowing && !isGlowPermanent) ScaleModelTo(originalScale);
    if (isGlowing) SetGlowing(false);
    isSwitching = false;
  });
}

// ---- Glow and scale ----

void QVNormal_EffectsController::HandleOnBreakGem(AbstractTile& broken) {
  if (&broken != ownerTile.Get()) return;
  ActivateGlowPermanently();
  LaunchScalePunch();
}

void QVNormal_EffectsController::ActivateGlowPermanently() {
  isGlowPermanent = true;
  // A tile that already glows from a touch only becomes permanent. GlowForward isn't started a
  // second time.
  if (!isGlowing) SetGlowing(true);
}

void QVNormal_EffectsController::CancelPermanentGlow() {
  isGlowPermanent = false;
  if (isGlowing) SetGlowing(false);
  // Runs even if the tile doesn't glow, because it can still be enlarged.
  ScaleModelTo(originalScale);
}

void QVNormal_EffectsController::LaunchScalePunch() {
  // Starts from originalScale, so repeated hits don't add up: with a scale of 1 and a multiplier
  // of 1.1 the target is 1.1 after each hit.
  if (!isBlockingScalePunch) ScaleModelTo(originalScale * scaleMultiplier);
}

void QVNormal_EffectsController::SetGlowing(bool on) {
  isGlowing = on;
  EnableAndPlay(rendererAnimator, on ? "GlowForward" : "GlowBackward");
}

void QVNormal_EffectsController::ScaleModelTo(vec3 scale) {
  // Ends the previous tween first, or two tweens would set the same scale.
  scaleTween.Kill();
  scaleTween = ScaleTo(ownerTile->Model(), scale, scaleAnimDuration);
}

}  // namespace qv
