/*
 * Runs a colour bomb that charges, leaves the board and then reaches its targets from the centre
 * outwards. Run holds the targets and protects the owner during the charge, and Release then
 * finishes the owner and its partner and starts a growing trigger volume. Each valid tile that the
 * volume touches is claimed, locked and handed to WorkOnTarget through CountTarget. The effect
 * finishes once the volume's time is over and tilesToDestroyCount is back at zero. The flag
 * isReaching limits contacts to the time between Release and the end of the growth.
 */
#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "effects/base/TilesTriggerListener.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "tiles/TriggerTile.h"

namespace qv {

void AbstractQVDestroyEffect_ColorBomb::Describe(ClassDescription& is) {
  using Effect = AbstractQVDestroyEffect_ColorBomb;
  is.Extends<QVDestroyEffect>();
  is.Field("firstStageDuration", &Effect::firstStageDuration);
  is.Field("colliderScaleDelay", &Effect::colliderScaleDelay);
  is.Field("colliderScaleDuration", &Effect::colliderScaleDuration);
  is.Field("effectOnTileDelay", &Effect::effectOnTileDelay);
  is.Field("vibrateTime", &Effect::vibrateTime);
  is.Field("graphicLaunchDelay", &Effect::graphicLaunchDelay);
  is.Field("absorbingEnergyParticlesPrefab", &Effect::absorbingEnergyParticlesPrefab);
  is.Field("explosionParticlesPrefab", &Effect::explosionParticlesPrefab);
  is.Field("graphicEffectPrefab", &Effect::graphicEffectPrefab);
  is.Field("affectedTileGraphicPrefab", &Effect::affectedTileGraphicPrefab);
  is.Field("trailPrefab", &Effect::trailPrefab);
  is.Field("trailSpeed", &Effect::trailSpeed);
  is.Field("shakeAmount", &Effect::shakeAmount);
  is.Field("vibratesCB", &Effect::vibratesCB);
  is.Field("launchGraphicEffectEarly", &Effect::launchGraphicEffectEarly);
  is.Field("sendGraphicEffectToFXPool", &Effect::sendGraphicEffectToFXPool);
  is.Field("triggerListener", &Effect::triggerListener);
  is.Field("colliderScaleSize", &Effect::colliderScaleSize);
  is.Field("blocksTilesGravity", &Effect::blocksTilesGravity);
}

void AbstractQVDestroyEffect_ColorBomb::WhenCreated() {
  QVDestroyEffect::WhenCreated();
  // Installed once at creation. Contacts before Release are ignored, because isReaching is still
  // false then.
  triggerListener->OnTileEntered = [this](AbstractTile& tile) { OnTileEnteredColorBombTrigger(tile); };
}

void AbstractQVDestroyEffect_ColorBomb::InitAndLaunchEffect(AbstractTile* owner,
                                                            const EffectParameters& parameters) {
  // Without an owner the effect finishes at once and Run never starts.
  if (!owner) {
    LogError("[AbstractQVDestroyEffect_ColorBomb] - InitAndLaunchEffect: The owner is NULL!");
    return Finish();
  }
  ownerTile = owner;
  const auto* powerTile = dynamic_cast<TriggerTile*>(owner);
  // The owner's own colour is used if the launch asks for it, otherwise the colour that was stored
  // in the power tile. For any other owner, destroyColor keeps its previous value and the launch
  // continues.
  if (parameters.usesOwnerColor)
    destroyColor = owner->tileColor;
  else if (powerTile)
    destroyColor = powerTile->destroyColor;
  else
    LogError("[AbstractQVDestroyEffect_ColorBomb] - InitAndLaunchEffect: The owner is not a TriggerTile");
  if (!Match3Manager::IsInstanceValid())
    LogError("[AbstractQVDestroyEffect_ColorBomb] - InitAndLaunchEffect: Match3Manager.Instance is NULL");
  // The trail lengths and the reach of the volume are measured from this position.
  StandAt(owner->Place().Position());
  Start(Run());
}

bool AbstractQVDestroyEffect_ColorBomb::IsValidTarget(const AbstractTile& tile) const {
  return TriggerTile::IsValidTarget(&tile, destroyColor);
}

// ---- Sequence ----

Routine AbstractQVDestroyEffect_ColorBomb::Run() {
  RequestSFX(0);
  // Protect the bomb from being destroyed while it charges.
  ownerProtection = Hold(ownerTile->LocksOn(TileAbility::BE_DESTROYED), this);
  // Targets are held before the charge begins. The same list is used later to find those that the
  // volume missed.
  const std::vector<Ref<AbstractTile>> heldTargets = HoldTargets();
  if (launchGraphicEffectEarly) Start(ShowMainGraphic());
  if (vibratesCB) freeze.StartShaking(*ownerTile, vibrateTime, shakeAmount);
  // Runs alongside this routine. The length of the first stage depends on firstStageDuration
  // alone, not on the particles.
  Start(ShowChargeAndBurst());
  co_await Seconds(firstStageDuration);

  Release();
  // The same delay and duration as the tween in Release, so the wait ends when the volume should
  // have its full size. A delay of 0.1 and a duration of 0.5 give 0.6 seconds.
  co_await Seconds(colliderScaleDelay + colliderScaleDuration);
  // Must come before isReaching is cleared, because the missed tiles go through the same handler,
  // which would otherwise reject them.
  ReachTheLastOf(heldTargets);
  // From here on, late contacts can't add work while the loop below waits for the running targets.
  isReaching = false;
  while (tilesToDestroyCount > 0) co_await NextFrame();
  RequestSFX(1);
  Finish();
}

std::vector<Ref<AbstractTile>> AbstractQVDestroyEffect_ColorBomb::HoldTargets() {
  std::vector<Ref<AbstractTile>> held;
  // Without an active board the list stays empty, and the sequence still runs to its end.
  if (!ActiveBoardData()) return held;
  for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard())
    if (IsValidTarget(*tile)) HoldTarget(*held.emplace_back(tile));
  return held;
}

void AbstractQVDestroyEffect_ColorBomb::Release() {
  // Takes up the owner's position while the owner is still there. The steps below finish it.
  FollowOwner();
  if (blocksTilesGravity && ActiveBoardData())
    for (AbstractBoardPiece* piece : ActiveBoardData()->GetAllPiecesInBoard())
      if (auto* standard = dynamic_cast<Match3BoardPiece*>(piece)) freeze.Close(*standard);
  // The protection must end before FinishOwner, since it holds the owner's ability to be
  // destroyed.
  ownerProtection.Release();
  // The partner is found through ownerTile, so it has to go before the owner does.
  FinishPartner();
  if (ownerTile) freeze.StopShaking(*ownerTile);
  FinishOwner();

  if (!launchGraphicEffectEarly) Start(ShowMainGraphic());
  // Set before the volume is enabled, so that its first contacts count.
  isReaching = true;
  if (auto* volume = triggerListener->Object().Find<Box>()) volume->SetEnabled(true);
  // As the volume grows, it reaches one ring of cells after another.
  ScaleTo(triggerListener, colliderScaleSize, colliderScaleDuration).Delay(colliderScaleDelay).Ease(LINEAR);
}

// Destroys the tile that the bomb was swapped with.
void AbstractQVDestroyEffect_ColorBomb::FinishPartner() {
  AbstractTile* partner = ownerTile ? ownerTile->theOtherTileSwitched.Get() : nullptr;
  if (!partner) return;
  if (auto* powerTile = dynamic_cast<TriggerTile*>(partner))
    powerTile->FinishDestruction();
  else
    DestroyTile(*partner);
}

void AbstractQVDestroyEffect_ColorBomb::Abort() {
  // The partner is looked up through ownerTile, so this is done before the base class cleans up.
  if (AbstractTile* partner = ownerTile ? ownerTile->theOtherTileSwitched.Get() : nullptr)
    RemoveQuietly(*partner);
  QVDestroyEffect::Abort();
}

// ---- Targets ----

void AbstractQVDestroyEffect_ColorBomb::OnTileEnteredColorBombTrigger(AbstractTile& tile) {
  // Also rejects tiles of a board other than the active one, which the volume could touch as well.
  if (!isReaching || tile.Board() != ActiveBoardData() || !IsValidTarget(tile)) return;
  Claim(tile);
  freeze.Lock(tile, {TileAbility::FALL, TileAbility::BE_TARGETED});
  freeze.StartShaking(tile, vibrateTime, shakeAmount);
  SpawnAffectedTileGraphic(affectedTileGraphicPrefab, tile);
  // The travel time follows from the distance, so all trails fly at the same speed: 6 units at a
  // trailSpeed of 12 take 0.5 seconds. The speed must be greater than zero.
  SendTrail(trailPrefab, tile, glm::distance(Place().Position(), tile.Place().Position()) / trailSpeed);
  Start(CountTarget(tile));
}

// Handles the targets that the volume missed. At low frame rates, the time can run out before the volume has
// touched anything at its full size.
void AbstractQVDestroyEffect_ColorBomb::ReachTheLastOf(const std::vector<Ref<AbstractTile>>& targets) {
  for (const Ref<AbstractTile>& tile : targets) {
    if (!tile) continue;
    // The reach is a square, so the larger of the two axis distances decides. With a
    // colliderScaleSize of 10, a tile offset by (4, -5) gives 5 and is reached, while one at (6,
    // 0) is not.
    const vec3 away = glm::abs(tile->Place().Position() - Place().Position());
    if (std::max(away.x, away.y) <= colliderScaleSize / 2) OnTileEnteredColorBombTrigger(*tile);
  }
}

Routine AbstractQVDestroyEffect_ColorBomb::CountTarget(Ref<AbstractTile> tile) {
  // The place counts from 1 and is the number of targets in progress, including this one. It isn't
  // unique: if one of three targets finishes, the next one gets place 3 again. Run can only finish
  // if WorkOnTarget returns for each target.
  const int place = ++tilesToDestroyCount;
  co_await WorkOnTarget(tile, place);
  --tilesToDestroyCount;
}

// ---- Visuals ----

// Shows the charging particles, followed by the explosion. Unlike ShowCharge, also works if the template has
// only one of the two.
Routine AbstractQVDestroyEffect_ColorBomb::ShowChargeAndBurst() {
  const float absorbDuration = DurationOf(absorbingEnergyParticlesPrefab);
  ShowOnOwner(absorbingEnergyParticlesPrefab, absorbDuration);
  co_await Seconds(absorbDuration);
  // Updates the position after the wait, so that the explosion appears where the owner is now.
  FollowOwner();
  ShowOnBoard(explosionParticlesPrefab, Place().Position());
}

Routine AbstractQVDestroyEffect_ColorBomb::ShowMainGraphic() {
  // The delay counts from the start of Run if launchGraphicEffectEarly is set, and otherwise from
  // Release.
  co_await Seconds(graphicLaunchDelay);
  ShowGraphic(graphicEffectPrefab, sendGraphicEffectToFXPool);
}

}  // namespace qv
