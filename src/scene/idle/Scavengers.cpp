/*
 * Lets the scavengers in the scenery react to moves, turns, completed goals and the win, and
 * supplies the dust, sounds and props of their animations. Control runs in two directions: game
 * events start or trigger an animation, and the animations call back into the methods registered
 * in Describe. The net thrower shows both: the win starts a delayed trigger, and its net becomes
 * visible when OnStartLaunch is called. Dust and step sounds come from fields in ScavengerActor,
 * which the derived classes combine in their own footstep methods.
 */
#include "scene/idle/Scavengers.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/BattleTurns.h"
#include "levelflow/ILevelInterface.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/Cues.h"

namespace qv {

void ScavengerActor::Describe(ClassDescription& is) {
  using Self = ScavengerActor;
  is.Extends<AbstractIdleActorController>();
  is.Named("ScavengerActor");
  is.Field("footStepFrontLeft", &Self::footStepFrontLeft);
  is.Field("footStepFrontRight", &Self::footStepFrontRight);
  is.Field("footStepBackLeft", &Self::footStepBackLeft);
  is.Field("footStepBackRight", &Self::footStepBackRight);
  is.Field("footStepSoundsAudioEvents", &Self::footStepSoundsAudioEvents);
  is.Method("PlayStepSound", &Self::PlayStepSound);
}

void ScavengerActor::PlayStepSound(int index) {
  // Without this return, last would be -1 and std::clamp would get an upper bound below its lower
  // one, which is undefined.
  if (footStepSoundsAudioEvents.empty()) return;
  const int last = static_cast<int>(footStepSoundsAudioEvents.size()) - 1;
  // With two sounds, last is 1: index 5 plays sound 1, and index -1 plays sound 0.
  AudioEventsBroadcaster::SendAudioEvent(
      footStepSoundsAudioEvents[static_cast<std::size_t>(std::clamp(index, 0, last))]);
}

void SkivrelHeroicController::Describe(ClassDescription& is) {
  using Self = SkivrelHeroicController;
  is.Extends<ScavengerActor>();
  is.Named("SkivrelHeroicController");
  is.Field("displacementOrigin", &Self::displacementOrigin);
  is.Field("displacementEnd", &Self::displacementEnd);
  is.Field("speed", &Self::speed);
  is.Field("skivrelAnimator", &Self::skivrelAnimator);
  is.Field("walkAnimation", &Self::walkAnimation);
  is.Field("kr6HelpAudioEvent", &Self::kr6HelpAudioEvent);
  is.Field("priority", &Self::priority);
  is.Method("EmitFootStepFrontRight", &Self::EmitFootStepFrontRight);
  is.Method("EmitFootStepFrontLeft", &Self::EmitFootStepFrontLeft);
  is.Method("EmitFootStepBackRight", &Self::EmitFootStepBackRight);
  is.Method("EmitFootStepBackLeft", &Self::EmitFootStepBackLeft);
}

void SkivrelHeroicController::InitComponent() {
  Subscribe();
  Match3TurnDirector::OnNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) {
    // The lock is released as soon as NewMove returns, so the game doesn't wait for the scavenger's step.
    Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(this, TurnStates::Basic, priority,
                                                                [this](Hold) { NewMove(); });
  });
}

void SkivrelHeroicController::NewMove() {
  // The flag is only flipped while the scavenger stands still, because || skips the exchange
  // during a walk. It starts as true, so with pauses in between, moves 1, 3 and 5 make steps. If
  // move 2 comes during the first step, it adds a step and leaves the flag false; move 3, made
  // after the walk has ended, then only flips the flag, and move 4 steps again.
  const bool steps = walk.IsWalking() || std::exchange(stepFlag, !stepFlag);
  // The object that moves is the animator's, not this component's, since the two displacement
  // points must not move along with it. The animator and the clip are dereferenced here, so
  // without either of them the move is skipped, although the flag has already changed.
  if (steps && skivrelAnimator && walkAnimation)
    walk.Step(*this, {skivrelAnimator->Object(), skivrelAnimator, displacementOrigin, displacementEnd,
                      walkAnimation->length, speed});
}

void SkivrelHeroicController::EmitFootStepFrontRight() {
  PlayParticles(footStepFrontRight);
  PlayStepSound(0);
}

void SkivrelHeroicController::EmitFootStepFrontLeft() {
  PlayParticles(footStepFrontLeft);
  PlayStepSound(0);
}

// The hind feet only raise dust. The step sounds come from the front feet, so that a full stride
// isn't heard four times.
void SkivrelHeroicController::EmitFootStepBackRight() { PlayParticles(footStepBackRight); }

void SkivrelHeroicController::EmitFootStepBackLeft() { PlayParticles(footStepBackLeft); }

// ---- Scavengers with nets ----

void NettingScavenger::Describe(ClassDescription& is) {
  using Self = NettingScavenger;
  is.Extends<ScavengerActor>();
  is.Named("NettingScavenger");
  is.Field("net", &Self::net);
  is.Field("sandOutSoundAudioEvent", &Self::sandOutSoundAudioEvent);
  is.Field("introVoiceAudioEvent", &Self::introVoiceAudioEvent);
  is.Field("skivrelYellsVoicesAudioEvents", &Self::skivrelYellsVoicesAudioEvents);
  is.Field("timeDelayBetweenYells", &Self::timeDelayBetweenYells);
  is.Method("ShowNet", &Self::ShowNet);
  is.Method("HideNet", &Self::HideNet);
  is.Method("PlaySandOutSound", &Self::PlaySandOutSound);
  is.Method("PlayIntroSkivrelVoice", &Self::PlayIntroSkivrelVoice);
  is.Method("PlayRandomYell", &Self::PlayRandomYell);
  is.Method("EmitFootStepFrontRight", &Self::EmitFootStepFrontRight);
  is.Method("EmitFootStepFrontLeft", &Self::EmitFootStepFrontLeft);
}

void NettingScavenger::ShowNet() { ShowProp(net, true); }

void NettingScavenger::HideNet() { ShowProp(net, false); }

void NettingScavenger::PlaySandOutSound() { AudioEventsBroadcaster::SendAudioEvent(sandOutSoundAudioEvent); }

void NettingScavenger::PlayIntroSkivrelVoice() {
  AudioEventsBroadcaster::SendAudioEvent(introVoiceAudioEvent);
}

void NettingScavenger::PlayRandomYell() {
  // The limit itself still counts as too early. With a delay of 8, a yell at 10 seconds silences
  // calls up to and including 18. As timeLastYell starts at 0, there is also no yell until
  // LevelTime() has passed the delay.
  if (LevelTime() - timeLastYell <= timeDelayBetweenYells) return;
  timeLastYell = LevelTime();
  PlayRandomSound(skivrelYellsVoicesAudioEvents);
}

// One call covers two feet, so an animation needs two calls for a full stride. This pair uses
// sound 0 and the other pair sound 1; if the list has a single sound, the clamping in
// PlayStepSound gives both pairs the same one.
void NettingScavenger::EmitFootStepFrontRight() {
  PlayParticles(footStepFrontRight);
  PlayParticles(footStepBackLeft);
  PlayStepSound(0);
}

void NettingScavenger::EmitFootStepFrontLeft() {
  PlayParticles(footStepFrontLeft);
  PlayParticles(footStepBackRight);
  PlayStepSound(1);
}

void SkivrelCoreController::Describe(ClassDescription& is) {
  using Self = SkivrelCoreController;
  is.Extends<NettingScavenger>();
  is.Named("SkivrelCoreController");
  is.Field("mound", &Self::mound);
  is.Method("HideMound", &Self::HideMound);
}

void SkivrelCoreController::HideMound() { ShowProp(mound, false); }

void SkivrelRescueHeroicController::Describe(ClassDescription& is) {
  using Self = SkivrelRescueHeroicController;
  is.Extends<NettingScavenger>();
  is.Named("SkivrelRescueHeroicController");
  is.Method("StopCutting", &Self::StopCutting);
}

void SkivrelRescueHeroicController::InitComponent() {
  Subscribe();
  // Only a change to the player's turn restarts the cutting; changes to other turns are ignored.
  BattleTurns::OnTurnChanged.Subscribe(this, [this](BattleTurns::TurnStates whose) {
    if (whose == BattleTurns::TurnStates::playerTurn) Trigger("isCutting");
  });
  ILevelInterface::OnGoalCompleted.Subscribe(this, [this](SceneObject&) { Trigger("OnGoalCompleted"); });
}

void SkivrelLaunchNetActorController::Describe(ClassDescription& is) {
  using Self = SkivrelLaunchNetActorController;
  is.Extends<AbstractIdleActorController>();
  is.Named("SkivrelLaunchNetActorController");
  is.Field("netObject", &Self::netObject);
  is.Field("launchDelay", &Self::launchDelay);
  is.Field("stepAudioEvent", &Self::stepAudioEvent);
  is.Field("loopDelay", &Self::loopDelay);
  is.Method("OnStartLaunch", &Self::OnStartLaunch);
  is.Method("StartWalkSound", &Self::StartWalkSound);
  is.Method("StopWalkSound", &Self::StopWalkSound);
}

// Started by Handle_OnWinGame. This only fires the trigger; the net stays as it is until the
// animation reaches OnStartLaunch.
Routine SkivrelLaunchNetActorController::LaunchSoon() {
  co_await Seconds(launchDelay);
  Trigger(onWinTrigger);
}

void SkivrelLaunchNetActorController::OnStartLaunch() { ShowProp(netObject, true); }

void SkivrelLaunchNetActorController::StartWalkSound() {
  // Ends a loop that is still running. Only one routine is remembered in stepping, so a second
  // start without this would leave an earlier loop that StopWalkSound can't reach.
  StopWalkSound();
  stepping = Start(PlayFootsteps());
}

Routine SkivrelLaunchNetActorController::PlayFootsteps() {
  while (true) {
    // The wait comes first, so with a delay of 0.5 the sounds follow 0.5, 1 and 1.5 seconds after
    // the start, and stopping earlier than that plays none. The loop has no end of its own and
    // runs until stepping is stopped.
    co_await Seconds(loopDelay);
    AudioEventsBroadcaster::SendAudioEvent(stepAudioEvent);
  }
}

}  // namespace qv
