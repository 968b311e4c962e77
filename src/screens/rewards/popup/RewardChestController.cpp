/*
 * Drives a chest model through its animator: each step fires a trigger and goes with particle
 * effects and, except for the exit, an audio event. EnterChest and OpenChest suspend until the
 * animator raises a named event, so a caller awaits them in turn, while Disappear starts the exit
 * and returns at once. The intro, floor and idle effects are registered by name, which lets the
 * animation start them at the right frame.
 */
#include "screens/rewards/popup/RewardChestController.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

namespace {

void PlayIfThere(const Ref<ParticleSystem>& effect) {
  if (effect) effect->Play();
}

}  // namespace

void RewardChestController::Describe(ClassDescription& is) {
  is.Named("RewardChestController");
  is.Field("chestAnimator", &RewardChestController::chestAnimator, is.FROM_OBJECT);
  is.Field("floor", &RewardChestController::floor);
  is.Field("glowParticle", &RewardChestController::glowParticle);
  is.Field("introParticles", &RewardChestController::introParticles);
  is.Field("hitFloorParticles", &RewardChestController::hitFloorParticles);
  is.Field("idleParticles", &RewardChestController::idleParticles);
  is.Field("openParticles", &RewardChestController::openParticles);
  is.Field("disappearParticle", &RewardChestController::disappearParticle);
  is.Method("PlayIntroParticles", &RewardChestController::PlayIntroParticles);
  is.Method("PlayHitFloorParticles", &RewardChestController::PlayHitFloorParticles);
  is.Method("PlayIdleParticles", &RewardChestController::PlayIdleParticles);
}

Routine RewardChestController::EnterChest() {
  // Unlike the effects, chestAnimator is used without a null check, so a chest model has to have
  // one.
  chestAnimator->Trigger("Enter");
  AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_chestFalls");
  // The glow belongs to the resting chest, so it starts after this event and not together with the
  // trigger.
  co_await chestAnimator->EventNamed("ChestEntered");
  PlayIfThere(glowParticle);
}

Routine RewardChestController::OpenChest() {
  chestAnimator->Trigger("Open");
  if (glowParticle) glowParticle->Stop();
  AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_floorLight");
  co_await chestAnimator->EventNamed("ChestAnimationOpen");
  PlayIfThere(openParticles);
  AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_coinShine");
}

void RewardChestController::Disappear() {
  // The opening effect's whole object is switched off, whereas the idle effect is only told to
  // stop.
  if (openParticles) openParticles->Object().SetActive(false);
  if (idleParticles) idleParticles->Stop();
  if (floor) floor->SetActive(false);
  chestAnimator->Trigger("Exit");
  PlayIfThere(disappearParticle);
}

void RewardChestController::PlayIntroParticles() { PlayIfThere(introParticles); }
void RewardChestController::PlayHitFloorParticles() { PlayIfThere(hitFloorParticles); }
void RewardChestController::PlayIdleParticles() { PlayIfThere(idleParticles); }

}  // namespace qv
