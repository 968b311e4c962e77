/*
 * Lets animated characters take part in a turn and react to events of the level. In most turns, an
 * actor fires an animator trigger and then sleeps in UntilCue; an event of the running clip calls
 * one of the methods registered in Describe, which calls Cue and lets the turn continue. Reactions
 * to a win or to collected tiles arrive through static events instead and don't hold up the turn.
 * The cue is a single flag per actor, so an actor should have one wait at a time.
 */
#include "characters/actors/named/AnimationActors.h"

#include "characters/behaviours/CharacterBehaviour.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/collecting/QVConnectionTile.h"
#include "engine/flow/Match3Logic.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void AbstractAnimationsActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Field("myAnimator", &AbstractAnimationsActor::myAnimator, ClassDescription::FROM_TREE);
}

void AbstractAnimationsActor::Trigger(std::string_view parameter) const {
  if (myAnimator) myAnimator->Trigger(parameter);
}

// Clears the flag first, so a cue left over from an earlier clip can't end this wait. The flag is
// checked once per frame. Without an animator, the wait ends at once, because no clip could give
// the cue. The limit is checked between frames and can be overshot: with a limit of 1.2 and frames
// of 0.5 seconds, the wait ends after three frames, at 1.5 seconds.
Routine AbstractAnimationsActor::UntilCue(float atMost) {
  isCued = false;
  for (float waited = 0; myAnimator && !isCued && waited < atMost; waited += GetWorld().clock.frameTime)
    co_await NextFrame();
}

bool AbstractAnimationsActor::IsOnActiveBoard() const {
  const CharacterBehaviour* character = baseBehaviour->MyCharacterBehaviour();
  return character && character->IsOnActiveBoard();
}

// ---- The scavenger ----

void SkivrelAnimationsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("SkivrelAnimationsBaseBehaviourActor");
  is.Field("netObject", &SkivrelAnimationsBaseBehaviourActor::netObject);
  is.Field("launchDelay", &SkivrelAnimationsBaseBehaviourActor::launchDelay);
  is.Field("stepAudioEvent", &SkivrelAnimationsBaseBehaviourActor::stepAudioEvent);
  is.Field("loopDelay", &SkivrelAnimationsBaseBehaviourActor::loopDelay);
  is.Method("OnStartLaunch", &SkivrelAnimationsBaseBehaviourActor::OnStartLaunch);
  is.Method("OnEndLaunch", &SkivrelAnimationsBaseBehaviourActor::OnEndLaunch);
  is.Method("StartWalkSound", &SkivrelAnimationsBaseBehaviourActor::StartWalkSound);
  is.Method("StopWalkSound", &SkivrelAnimationsBaseBehaviourActor::StopWalkSound);
}

void SkivrelAnimationsBaseBehaviourActor::WhenCreated() {
  AbstractAnimationsActor::WhenCreated();
  Match3Logic::OnWinGame.Subscribe(this, &SkivrelAnimationsBaseBehaviourActor::HandleOnWin);
}

void SkivrelAnimationsBaseBehaviourActor::HandleOnWin() {
  onWin = true;
  // The actor is passed as a parameter because parameters are copied into the coroutine. A
  // captured pointer would be lost with the temporary lambda at the first pause.
  Start([](Ref<SkivrelAnimationsBaseBehaviourActor> self) -> Routine {
    co_await Seconds(self->launchDelay);
    self->Trigger("Launch");
  }(this));
}

// The same launch clip serves the turns and the win, and onWin tells them apart. The net appears
// only after a win, and the end of the clip cues the turn only before it.
void SkivrelAnimationsBaseBehaviourActor::OnStartLaunch() {
  if (onWin && netObject) netObject->SetActive(true);
}

void SkivrelAnimationsBaseBehaviourActor::OnEndLaunch() {
  if (!onWin) Cue();
}

void SkivrelAnimationsBaseBehaviourActor::StartWalkSound() {
  // A clip can send this event again while the footsteps are running. The check prevents a second,
  // overlapping loop.
  if (!steps.IsRunning()) steps = Start(PlayFootsteps());
}

Routine SkivrelAnimationsBaseBehaviourActor::PlayFootsteps() {
  // Runs until StopWalkSound stops it. The pause comes first, so the first step sounds loopDelay
  // seconds after the start.
  while (true) {
    co_await Seconds(loopDelay);
    AudioEventsBroadcaster::SendAudioEvent(stepAudioEvent);
  }
}

// ---- The captain ----

void CaptainCastervinCoinsAnimationsBaseBehaviourActor1::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("CaptainCastervinCoinsAnimationsBaseBehaviourActor1");
  is.Field("launchTrigger", &CaptainCastervinCoinsAnimationsBaseBehaviourActor1::launchTrigger);
  is.Field("pickTrigger", &CaptainCastervinCoinsAnimationsBaseBehaviourActor1::pickTrigger);
  is.Field("reactionWaitTime", &CaptainCastervinCoinsAnimationsBaseBehaviourActor1::reactionWaitTime);
  is.Method("OnEndLaunch", &CaptainCastervinCoinsAnimationsBaseBehaviourActor1::OnEndLaunch);
}

void CaptainCastervinCoinsAnimationsBaseBehaviourActor1::WhenCreated() {
  AbstractAnimationsActor::WhenCreated();
  QVConnectionTile::OnDestroyed.Subscribe(this, [this](QVConnectionTile&) { HandleOnDestroyed(); });
}

// Reacts at most once per reactionWaitTime. With 2 seconds and a reaction at 5.0, a tile at 6.5 is
// ignored and one at 7.1 triggers the next reaction. Ignored tiles don't prolong the wait. Because
// the stored time starts at 0, the captain also ignores tiles in the first 2 seconds of the level.
void CaptainCastervinCoinsAnimationsBaseBehaviourActor1::HandleOnDestroyed() {
  const float now = GetWorld().clock.TimeSinceSceneLoad();
  if (now <= timeSinceLastReaction + reactionWaitTime) return;
  timeSinceLastReaction = now;
  Trigger(pickTrigger);
}

Routine CaptainCastervinCoinsAnimationsBaseBehaviourActor1::LogicChain() {
  Trigger(launchTrigger);
  co_await UntilCue();
}

// ---- Hulderk ----

void HulderkDrinkAnimationsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("HulderkDrinkAnimationsBaseBehaviourActor");
  is.Field("launchTrigger", &HulderkDrinkAnimationsBaseBehaviourActor::launchTrigger);
  is.Method("OnEndLaunch", &HulderkDrinkAnimationsBaseBehaviourActor::OnEndLaunch);
}

Routine HulderkDrinkAnimationsBaseBehaviourActor::LogicChain() {
  constexpr float LONGEST_SIP = 1.2f;
  Trigger(launchTrigger);
  // The limit lets the turn continue even if the clip doesn't send its end event in time.
  co_await UntilCue(LONGEST_SIP);
}

// ---- The cargo ship ----

void QuintellarCorvathAnimationsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("QuintellarCorvathAnimationsBaseBehaviourActor");
  is.Field("upsideDownAudioEvent", &QuintellarCorvathAnimationsBaseBehaviourActor::upsideDownAudioEvent);
  is.Field("shotAudioEvent", &QuintellarCorvathAnimationsBaseBehaviourActor::shotAudioEvent);
  is.Method("OnDoShot", &QuintellarCorvathAnimationsBaseBehaviourActor::OnDoShot);
}

Routine QuintellarCorvathAnimationsBaseBehaviourActor::LogicChain() {
  Trigger("Shoot");
  AudioEventsBroadcaster::SendAudioEvent(upsideDownAudioEvent);
  // OnDoShot gives this cue, so the turn continues at the moment of the shot and doesn't wait for
  // the end of the loop.
  co_await UntilCue();
}

void QuintellarCorvathAnimationsBaseBehaviourActor::OnDoShot() {
  Cue();
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent);
}

// ---- The junk dealer ----

void BrozzelAnimationsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("BrozzelAnimationsBaseBehaviourActor");
  is.Field("animationTimeToNextBehavior", &BrozzelAnimationsBaseBehaviourActor::animationTimeToNextBehavior);
  is.Method("LaunchThrowTilesAnimation", &BrozzelAnimationsBaseBehaviourActor::LaunchThrowTilesAnimation);
  is.Method("OnThrowingTile", &BrozzelAnimationsBaseBehaviourActor::OnThrowingTile);
}

void BrozzelAnimationsBaseBehaviourActor::DoAction() {
  // Cleared on every run and before the base class acts, so a value set in the data has no effect.
  waitForStableBoardToStart = false;
  AbstractAnimationsActor::DoAction();
}

Routine BrozzelAnimationsBaseBehaviourActor::LogicChain() {
  Trigger("Action");
  // Waits for a fixed time instead of a cue, so no clip event is needed to continue the turn.
  co_await Seconds(animationTimeToNextBehavior);
}

}  // namespace qv
