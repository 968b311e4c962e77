/*
 * Controls the animations and particle effects of three kinds of background creatures. The worm
 * runs on a timer that starts in InitComponent. The scrap bird and the small birds play effects
 * when their animations call them, and the scrap bird also reacts to a win and to the expansion of
 * the board, each time after its base class has done so.
 */
#include "scene/idle/Creatures.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/Cues.h"

namespace qv {

void IdleWormController::Describe(ClassDescription& is) {
  using Self = IdleWormController;
  is.Extends<AbstractIdleActorController>();
  is.Named("IdleWormController");
  is.Field("onShow", &Self::onShow);
  is.Field("onHide", &Self::onHide);
  is.Field("idleUpTime", &Self::idleUpTime);
  is.Field("idleDownTime", &Self::idleDownTime);
}

void IdleWormController::InitComponent() {
  Subscribe();
  Start(RiseAndSink());
}

Routine IdleWormController::RiseAndSink() {
  while (true) {
    // The wait comes before the trigger, so the worm has to start out hidden. With the default
    // times it comes up after 3 seconds, sinks 5 seconds later and repeats this every 8 seconds.
    co_await Seconds(idleDownTime);
    Trigger(onShow);
    co_await Seconds(idleUpTime);
    Trigger(onHide);
  }
}

void IdleFerrulakController::Describe(ClassDescription& is) {
  using Self = IdleFerrulakController;
  is.Extends<InBoardActorController>();
  is.Named("IdleFerrulakController");
  is.Field("peckParticle", &Self::peckParticle);
  is.Field("pluckParticle", &Self::pluckParticle);
  is.Field("breakScrapParticle", &Self::breakScrapParticle);
  is.Field("peckAudioEvent", &Self::peckAudioEvent);
  is.Field("scrapAnimator", &Self::scrapAnimator);
  is.Field("renderers", &Self::renderers);
  is.Method("DisableRenderer", &Self::DisableRenderer);
}

void IdleFerrulakController::LaunchTriggerEvent(int trigger) {
  if (!peckParticle || !pluckParticle) return;
  // The animation passes a plain number that has to match the order of AnimationTriggers: 0 for
  // Peck, 1 for Pluck. Other numbers have no effect.
  if (trigger == static_cast<int>(AnimationTriggers::Pluck)) pluckParticle->Play();
  if (trigger != static_cast<int>(AnimationTriggers::Peck)) return;
  peckParticle->Play();
  AudioEventsBroadcaster::SendAudioEvent(peckAudioEvent);
}

void IdleFerrulakController::DisableRenderer() {
  // Only switches off the renderers and skips empty entries; the object itself is not destroyed
  // here.
  for (const Ref<Renderer>& renderer : renderers)
    if (renderer) renderer->SetEnabled(false);
}

void IdleFerrulakController::Handle_OnWinGame() {
  InBoardActorController::Handle_OnWinGame();
  // Reuses the particles that the Pluck trigger plays.
  PlayParticles(pluckParticle);
}

void IdleFerrulakController::HandleOnPreAwakeAllExpandableBoardPieces(
    const BoardExtenderController::Pieces& boardPieces) {
  InBoardActorController::HandleOnPreAwakeAllExpandableBoardPieces(boardPieces);
  PlayParticles(breakScrapParticle);
  // The heap has an animator separate from the bird's triggers, and it needs a trigger with
  // exactly this name.
  FireTrigger(scrapAnimator, "Break");
}

void IdlePeckersController::Describe(ClassDescription& is) {
  using Self = IdlePeckersController;
  is.Extends<AbstractIdleActorController>();
  is.Named("IdlePeckersController");
  is.Field("sandParticle", &Self::sandParticle);
  is.Field("sparkParticle", &Self::sparkParticle);
  is.Field("feathersParticle", &Self::feathersParticle);
  is.Method("PlaySandParticle", &Self::PlaySandParticle);
  is.Method("StopSandParticle", &Self::StopSandParticle);
  is.Method("PlaySparkParticle", &Self::PlaySparkParticle);
  is.Method("StopSparkParticle", &Self::StopSparkParticle);
  is.Method("PlayFeathersParticle", &Self::PlayFeathersParticle);
}

void IdlePeckersController::PlaySandParticle() { PlayParticles(sandParticle); }

void IdlePeckersController::StopSandParticle() { StopParticles(sandParticle); }

void IdlePeckersController::PlaySparkParticle() { PlayParticles(sparkParticle); }

void IdlePeckersController::StopSparkParticle() { StopParticles(sparkParticle); }

// Unlike sand and sparks, the feathers have no method to stop them, so nothing here ends the
// effect once it plays.
void IdlePeckersController::PlayFeathersParticle() { PlayParticles(feathersParticle); }

}  // namespace qv
