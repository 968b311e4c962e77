/*
 * Plays the hit and explosion effects of battle actors. A ship creates its explosion in advance as
 * an inactive object, and Explode switches it on, plays its particles and sends the sound event.
 * InitExplosion is shared by both steps and creates at most one instance while that instance
 * exists.
 */
#include "scene/battles/BattleActorController.h"

#include "core/AudioEventsBroadcaster.h"
#include "core/objects/Hierarchy.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/Cues.h"

namespace qv {

void BattleActorController::Describe(ClassDescription& is) {
  using Self = BattleActorController;
  is.Extends<AbstractIdleActorController>();
  is.Named("BattleActorController");
  is.Field("hitParticle", &Self::hitParticle);
  is.Method("PlayHitParticle", &Self::PlayHitParticle);
}

void BattleActorController::PlayHitParticle() { PlayParticles(hitParticle); }

void ShipBattleActorController::Describe(ClassDescription& is) {
  using Self = ShipBattleActorController;
  is.Extends<BattleActorController>();
  is.Named("ShipBattleActorController");
  is.Field("dieEffectTemplate", &Self::dieEffectTemplate);
  is.Field("explosionAudioEvent", &Self::explosionAudioEvent);
  is.Field("explosionDummy", &Self::explosionDummy);
  is.Method("Explode", &Self::Explode);
}

void ShipBattleActorController::Configure(const std::vector<std::string>& configuration) {
  // Only the first entry is compared, and upper or lower case doesn't matter there: "Anim Alt"
  // works too. The animator's parameter has its own fixed spelling.
  if (CheckConfigurationValid(configuration) && ToLower(configuration.front()) == "anim alt")
    SetParameter(myAnimator, "Anim alt", true);
}

void ShipBattleActorController::InitComponent() {
  Subscribe();
  InitExplosion();
}

void ShipBattleActorController::InitExplosion() {
  // Makes repeated calls harmless: a second one would otherwise leave two explosions on the ship.
  // Without a template, explosionInstance stays null, and Explode relies on that.
  if (!dieEffectTemplate || explosionInstance) return;
  explosionInstance = GetWorld().Instantiate(*dieEffectTemplate, &ExplosionDummy());
  explosionInstance->Place().SetLocalPosition({0, 0, 0});
  // The template brings its own layer, so the whole new tree is moved to the ship's layer to be
  // treated like the ship.
  SetLayerRecursively(*explosionInstance, Object().layer);
  explosionInstance->SetActive(false);
}

void ShipBattleActorController::Explode() {
  // Covers a call that comes before InitComponent. If the explosion exists already, this changes
  // nothing.
  InitExplosion();
  if (!explosionInstance) return;
  // The instance stays active afterwards, and a later call plays the same one again.
  explosionInstance->SetActive(true);
  PlayParticles(explosionInstance->FindInTree<ParticleSystem>());
  AudioEventsBroadcaster::SendAudioEvent(explosionAudioEvent);
}

}  // namespace qv
