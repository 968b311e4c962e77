/*
 * Plays what happens when a classic crystal bomb goes off alone or combined with a second crystal
 * bomb, a bomb or a line tile. Each LogicChain keeps the same order: charge, choose the targets,
 * leave the board, send the trails, then destroy. Targets are held as Refs and tested again after
 * a wait, because a tile can disappear while a trail is in flight. The bomb and line combinations
 * break tiles through a trigger volume, which fills the inherited tilesToDestroy, and empty that
 * list just before they finish.
 */
#include "effects/classic/ClassicCrystals.h"

#include "board/ITileGraphics.h"
#include "effects/base/TilesTriggerListener.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "tiles/CrystalBombTile.h"

namespace qv {

// ---- Shared by all crystal bombs ----

void ClassicCrystal::Describe(ClassDescription& is) {
  is.Extends<ClassicEffect>();
  is.Field("absorbParticlesPrefab", &ClassicCrystal::absorbParticlesPrefab);
  is.Field("releaseParticlesPrefab", &ClassicCrystal::releaseParticlesPrefab);
  is.Field("absorbTime", &ClassicCrystal::absorbTime);
  is.Field("trailPrefab", &ClassicCrystal::trailPrefab);
}

void ClassicCrystal::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) {
  // A refused owner ends the effect here, so LogicChain never starts without an accepted one.
  if (!SetCrystalOwner(owner)) return Finish();
  Start(LogicChain(parameters));
}

void ClassicCrystal::LeaveBoard() {
  FinishOwner();
  // Without the isTriggerCombined test, FinishPartner would destroy whatever tile the owner holds
  // in theOtherTileSwitched, combined or not.
  if (ownerTile && ownerTile->isTriggerCombined) FinishPartner();
}

Routine ClassicCrystal::MoveTo(Ref<AbstractTile> target) {
  // The cell is read before the wait, since the target may no longer exist when the trail lands.
  // Nothing after the wait touches the target.
  const vec3 targetTilePosition = CellOf(*target);
  SendTrail(trailPrefab, *target, trailTravelTime);
  co_await Seconds(trailTravelTime);
  StandAt(targetTilePosition);
}

// ---- Single crystal bomb ----

void CrystalBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicCrystal>();
  is.Named("CrystalBombDestroyEffect");
  is.Field("impactParticlesPrefab", &CrystalBombDestroyEffect::impactParticlesPrefab);
  // The inherited trailTravelTime is registered here under the key "effectTravelTime", while the
  // other crystal effects use "trailTravelTime". ClassicCrystal::Describe doesn't register it, so
  // each subclass has to.
  is.Field("effectTravelTime", &CrystalBombDestroyEffect::trailTravelTime);
  is.Field("timeToDestroyAfterHit", &CrystalBombDestroyEffect::timeToDestroyAfterHit);
}

Routine CrystalBombDestroyEffect::LogicChain(EffectParameters) {
  if (Gathers()) RequestSFX(0);
  co_await Gather();
  // Chosen after the charge, so that the choice reflects the board at that moment, and before
  // LeaveBoard finishes the owner.
  const Ref<AbstractTile> targetTile = ChooseTarget();
  LeaveBoard();
  if (targetTile) co_await MoveTrailAndDestroyTarget(targetTile);
  Finish();
}

Routine CrystalBombDestroyEffect::MoveTrailAndDestroyTarget(Ref<AbstractTile> targetTile) {
  RequestSFX(1);
  co_await MoveTo(targetTile);
  // The target is tested after each of the two waits. If it is gone now, there is no impact at
  // all. If it goes during timeToDestroyAfterHit, the impact has been shown, but sound 2 is not
  // requested.
  if (!targetTile) co_return;
  ShowOnBoard(impactParticlesPrefab, targetTile->Place().Position());
  if (targetTile->Graphics()) targetTile->Graphics()->SpawnHitByTriggerRenderer();
  co_await Seconds(timeToDestroyAfterHit);
  if (!targetTile) co_return;
  DestroyTarget(*targetTile);
  RequestSFX(2);
}

// ---- Two crystal bombs ----

void CrystalBombCrystalBombDestroyEffect::Describe(ClassDescription& is) {
  is.Extends<ClassicCrystal>();
  is.Named("CrystalBombCrystalBombDestroyEffect");
  is.Field("trailTravelTime", &CrystalBombCrystalBombDestroyEffect::trailTravelTime);
}

Routine CrystalBombCrystalBombDestroyEffect::LogicChain(EffectParameters) {
  RequestSFX(0);
  co_await Gather();
  if (Gathers()) RequestSFX(1);
  if (Crystal()) markedTargets = Crystal()->GetBestThreeTargets();
  LeaveBoard();
  // With no targets, this skips the wait for trails that were never sent. Otherwise one wait
  // serves all trails, as they share the same travel time.
  if (!markedTargets.empty()) co_await SpawnTrailsAndSetInMotion(trailPrefab, markedTargets, trailTravelTime);
  for (const Ref<AbstractTile>& target : markedTargets) {
    // Tested inside the loop, because a target can go during the flight or through the destruction
    // of an earlier one.
    if (!target) continue;
    DestroyTarget(*target);
    RequestSFX(2);
  }
  Finish();
}

// ---- Combined with a bomb ----

void CrystalBombBombDestroyEffect::Describe(ClassDescription& is) {
  using Effect = CrystalBombBombDestroyEffect;
  is.Extends<ClassicCrystal>();
  is.Named("CrystalBombBombDestroyEffect");
  is.Field("trailTravelTime", &Effect::trailTravelTime);
  is.Field("triggerTransform", &Effect::triggerListener, ClassDescription::FROM_TREE);
  is.Field("bombParticles", &Effect::bombParticles);
  is.Field("explosionSpreadTime", &Effect::explosionSpreadTime);
  is.Field("delayAfterExplosionSpread", &Effect::delayAfterExplosionSpread);
}

Routine CrystalBombBombDestroyEffect::LogicChain(EffectParameters) {
  RequestSFX(0);
  co_await Gather();
  if (Gathers()) RequestSFX(1);
  const Ref<AbstractTile> targetTile = ChooseTarget();
  LeaveBoard();
  if (targetTile) {
    co_await MoveTo(targetTile);
    ShowGraphic(bombParticles);
    RequestSFX(2);
    // Tiles break on contact but stay until the blast returns. With the default times that is 0.2
    // + 0.2 = 0.4 seconds, and DestroyAffectedTiles then removes them together.
    co_await Blast(triggerListener, 1, explosionSpreadTime, delayAfterExplosionSpread);
    RequestSFX(3);
  }
  DestroyAffectedTiles();
  Finish();
}

// ---- Combined with a line tile ----

void CrystalBombDirectionalDestroyEffect::Describe(ClassDescription& is) {
  using Effect = CrystalBombDirectionalDestroyEffect;
  is.Extends<ClassicCrystal>();
  is.Named("CrystalBombDirectionalDestroyEffect");
  is.Field("trailTravelTime", &Effect::trailTravelTime);
  is.Field("triggerTransform", &Effect::triggerListener, ClassDescription::FROM_TREE);
  is.Field("mainParticleSystem", &Effect::mainParticleSystem);
  is.Field("secondParticleSystem", &Effect::secondParticleSystem);
  is.Field("scaleSpeed", &Effect::scaleSpeed);
  is.Field("durationOffset", &Effect::durationOffset);
}

// The parameters are taken by value because isVertical is read after several waits, when a
// reference could have outlived its object.
Routine CrystalBombDirectionalDestroyEffect::LogicChain(EffectParameters parameters) {
  RequestSFX(0);
  co_await Gather();
  const Ref<AbstractTile> targetTile = ChooseTarget();
  LeaveBoard();
  if (targetTile) {
    RequestSFX(1);
    co_await MoveTo(targetTile);
    RequestSFX(2);
    co_await ActivateDirectionalEffectAndScale(parameters.isVertical);
  }
  DestroyAffectedTiles();
  Finish();
}

Routine CrystalBombDirectionalDestroyEffect::ActivateDirectionalEffectAndScale(bool isVertical) {
  // The band grows along its local x axis, so a quarter turn makes it run along the column.
  Place().SetLocalAngles({0, 0, isVertical ? 90.0f : 0.0f});
  for (const Ref<ParticleSystem>& particles : {mainParticleSystem, secondParticleSystem})
    if (particles) particles->Object().SetActive(true);
  Stretch(*triggerListener, scaleSpeed);
  // For example, particles of 1 second with an offset of 0.2 give 0.8 seconds, in which the
  // default speed adds 15.5 * 0.8 = 12.4 to the band's x scale.
  co_await Seconds(mainParticleSystem->duration - durationOffset);
  mainParticleSystem->Stop();
  StopBands();
}

}  // namespace qv
