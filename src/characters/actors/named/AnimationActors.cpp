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

using Scavenger = SkivrelAnimationsBaseBehaviourActor;

void Scavenger::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("SkivrelAnimationsBaseBehaviourActor");
  is.Field("netObject", &Scavenger::netObject);
  is.Field("launchDelay", &Scavenger::launchDelay);
  is.Field("stepAudioEvent", &Scavenger::stepAudioEvent);
  is.Field("loopDelay", &Scavenger::loopDelay);
  is.Method("OnStartLaunch", &Scavenger::OnStartLaunch);
  is.Method("OnEndLaunch", &Scavenger::OnEndLaunch);
  is.Method("StartWalkSound", &Scavenger::StartWalkSound);
  is.Method("StopWalkSound", &Scavenger::StopWalkSound);
}

void Scavenger::WhenCreated() {
  AbstractAnimationsActor::WhenCreated();
  Match3Logic::OnWinGame.Subscribe(this, &Scavenger::HandleOnWin);
}

void Scavenger::HandleOnWin() {
  onWin = true;
  Start([](Ref<Scavenger> self) -> Routine {
    co_await Seconds(self->launchDelay);
    self->Trigger("Launch");
  }(this));
}

void Scavenger::OnStartLaunch() {
  if (onWin && netObject) netObject->SetActive(true);
}

void Scavenger::OnEndLaunch() {
  if (!onWin) Cue();
}

void Scavenger::StartWalkSound() {
  if (!steps.IsRunning()) steps = Start(SoundSteps());
}

Routine Scavenger::SoundSteps() {
  while (true) {
    co_await Seconds(loopDelay);
    AudioEventsBroadcaster::SendAudioEvent(stepAudioEvent);
  }
}

// ---- The captain ----

using Captain = CaptainCastervinCoinsAnimationsBaseBehaviourActor1;

void Captain::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("CaptainCastervinCoinsAnimationsBaseBehaviourActor1");
  is.Field("launchTrigger", &Captain::launchTrigger);
  is.Field("pickTrigger", &Captain::pickTrigger);
  is.Field("reactionWaitTime", &Captain::reactionWaitTime);
  is.Method("OnEndLaunch", &Captain::OnEndLaunch);
}

void Captain::WhenCreated() {
  AbstractAnimationsActor::WhenCreated();
  QVConnectionTile::OnDestroyed.Subscribe(this, [this](QVConnectionTile&) { HandleOnDestroyed(); });
}

void Captain::HandleOnDestroyed() {
  const float now = GetWorld().clock.SinceSceneLoad();
  if (now <= timeSinceLastReaction + reactionWaitTime) return;
  timeSinceLastReaction = now;
  Trigger(pickTrigger);
}

Routine Captain::LogicChain() {
  Trigger(launchTrigger);
  co_await UntilCue();
}

// ---- Hulderk ----

using Drinker = HulderkDrinkAnimationsBaseBehaviourActor;

void Drinker::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("HulderkDrinkAnimationsBaseBehaviourActor");
  is.Field("launchTrigger", &Drinker::launchTrigger);
  is.Method("OnEndLaunch", &Drinker::OnEndLaunch);
}

Routine Drinker::LogicChain() {
  constexpr float LONGEST_SIP = 1.2f;
  Trigger(launchTrigger);
  co_await UntilCue(LONGEST_SIP);
}

// ---- The cargo ship ----

using CargoShip = QuintellarCorvathAnimationsBaseBehaviourActor;

void CargoShip::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("QuintellarCorvathAnimationsBaseBehaviourActor");
  is.Field("upsideDownAudioEvent", &CargoShip::upsideDownAudioEvent);
  is.Field("shotAudioEvent", &CargoShip::shotAudioEvent);
  is.Method("OnDoShot", &CargoShip::OnDoShot);
}

Routine CargoShip::LogicChain() {
  Trigger("Shoot");
  AudioEventsBroadcaster::SendAudioEvent(upsideDownAudioEvent);
  co_await UntilCue();
}

void CargoShip::OnDoShot() {
  Cue();
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent);
}

// ---- The junk dealer ----

using Dealer = BrozzelAnimationsBaseBehaviourActor;

void Dealer::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("BrozzelAnimationsBaseBehaviourActor");
  is.Field("animationTimeToNextBehavior", &Dealer::animationTimeToNextBehavior);
  is.Method("LaunchThrowTilesAnimation", &Dealer::LaunchThrowTilesAnimation);
  is.Method("OnThrowingTile", &Dealer::OnThrowingTile);
}

void Dealer::DoAction() {
  waitForStableBoardToStart = false;
  AbstractAnimationsActor::DoAction();
}

Routine Dealer::LogicChain() {
  Trigger("Action");
  co_await Seconds(animationTimeToNextBehavior);
}

}  // namespace qv
