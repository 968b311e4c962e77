/*
 * Makes a Zask leave and return in alternate runs of the actor, react to thrown objects, and buzz
 * while its board is being played. The turn's chain flips currentState, starts the matching clip
 * and waits for the cue, which comes from the clip's end event through ZaskFighterEventListener.
 * Hits, misses and wins arrive through static events and start animations without touching
 * currentState. The looping sound is switched in one place, which remembers whether it is on.
 */
#include "characters/actors/named/ZaskFighterAnimationsBaseBehaviourActor.h"

#include "characters/actors/ThrowGraphicAtCharacterBaseBehaviourActor.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "core/objects/Hierarchy.h"
#include "engine/flow/Match3Logic.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void ZaskFighterAnimationsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("ZaskFighterAnimationsBaseBehaviourActor");
  is.Field("hitPosition", &ZaskFighterAnimationsBaseBehaviourActor::hitPosition);
  is.Field("hitParticle", &ZaskFighterAnimationsBaseBehaviourActor::hitParticle);
  is.Field("smokeParticle", &ZaskFighterAnimationsBaseBehaviourActor::smokeParticle);
  is.Field("dieOnHit", &ZaskFighterAnimationsBaseBehaviourActor::dieOnHit);
  is.Field("evadeAudioEvent", &ZaskFighterAnimationsBaseBehaviourActor::evadeAudioEvent);
  is.Field("flyAudioEvent", &ZaskFighterAnimationsBaseBehaviourActor::flyAudioEvent);
  is.Field("hitAudioEvent", &ZaskFighterAnimationsBaseBehaviourActor::hitAudioEvent);
  is.Field("shotAudioEvent", &ZaskFighterAnimationsBaseBehaviourActor::shotAudioEvent);
  is.Field("destroyAudioEvent", &ZaskFighterAnimationsBaseBehaviourActor::destroyAudioEvent);
  is.Field("explosionLayoutAudioEvent", &ZaskFighterAnimationsBaseBehaviourActor::explosionLayoutAudioEvent);
}

void ZaskFighterAnimationsBaseBehaviourActor::WhenCreated() {
  AbstractAnimationsActor::WhenCreated();
  ThrowGraphicAtCharacterBaseBehaviourActor::OnGraphicEndedMoving.Subscribe(
      this, &ZaskFighterAnimationsBaseBehaviourActor::HandleOnGraphicEndedMoving);
  for (Event<>* won : {&Match3Logic::OnEndBoard, &Match3Logic::OnWinGame})
    won->Subscribe(this, &ZaskFighterAnimationsBaseBehaviourActor::HandleOnWin);
  // Any character's change can mean that another board is now active, so the Zask checks its own
  // board again and ignores which character has changed.
  for (auto* change : {&CharacterBehaviour::OnEnable, &CharacterBehaviour::OnDisable})
    change->Subscribe(this, [this](CharacterBehaviour&) { Buzz(IsOnActiveBoard()); });
}

void ZaskFighterAnimationsBaseBehaviourActor::InitComponent(const AbstractCharacterSerializer& jsonData,
                                                            int) {
  // Zasks at even positions use the alternative animation and those at odd positions don't, so
  // neighbours move differently.
  if (myAnimator) myAnimator->Set("Anim Alt", jsonData.position % 2 == 0);
}

void ZaskFighterAnimationsBaseBehaviourActor::Buzz(bool on) {
  // Sends an event only if the state changes. Repeated calls therefore neither start a second loop
  // nor stop a silent one.
  if (std::exchange(isBuzzing, on) != on)
    AudioEventsBroadcaster::SendAudioEvent(flyAudioEvent, on ? EventOption::PLAY : EventOption::STOP);
}

// ---- Leaving and returning ----

Routine ZaskFighterAnimationsBaseBehaviourActor::LogicChain() {
  // The state starts as Enter, so the first run makes the Zask leave and the second brings it
  // back. It is updated before the clip starts, because the end events are checked against it.
  const bool leaves = currentState == AnimationState::Enter;
  currentState = leaves ? AnimationState::Exit : AnimationState::Enter;
  leaves ? LaunchExitAnim() : Trigger("Enter");
  Debug::Log(leaves ? "LaunchExitAnim" : "LaunchEnterAnim");
  co_await UntilCue();
}

void ZaskFighterAnimationsBaseBehaviourActor::LaunchExitAnim() const {
  Trigger("Exit");
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent, 0.75f);
  AudioEventsBroadcaster::SendAudioEvent(explosionLayoutAudioEvent, 0.8f);
}

void ZaskFighterAnimationsBaseBehaviourActor::OnExitEnded() {
  // An end event counts only if it belongs to the animation started last. A late event of the
  // opposite clip can't end the wait too early.
  if (currentState == AnimationState::Exit) Cue();
}

void ZaskFighterAnimationsBaseBehaviourActor::OnEnterEnded() {
  if (currentState == AnimationState::Enter) Cue();
}

void ZaskFighterAnimationsBaseBehaviourActor::HandleOnWin() {
  // Flees only if its board is active and it hasn't already left. Since the buzzing is switched
  // off afterwards, a second win event in a row doesn't start the exit again. The state stays
  // Enter, so the end of this flight gives no cue.
  if (isBuzzing && currentState == AnimationState::Enter) LaunchExitAnim();
  Buzz(false);
}

// ---- Being shot at ----

void ZaskFighterAnimationsBaseBehaviourActor::HandleOnGraphicEndedMoving(SceneObject&, SceneObject& target,
                                                                         bool isDirectHit) {
  // The event reports the throws at all characters. This actor's object is a child of its
  // character's object, so the parent shows whether this Zask was the target.
  if (&target == Object().Parent()) isDirectHit ? LaunchHitAnim() : LaunchEvadeAnim();
}

void ZaskFighterAnimationsBaseBehaviourActor::LaunchHitAnim() const {
  // A deadly hit plays the sound of the destruction in addition to that of the hit.
  Trigger(dieOnHit ? "Die" : "Hit");
  if (dieOnHit) AudioEventsBroadcaster::SendAudioEvent(destroyAudioEvent);
  AudioEventsBroadcaster::SendAudioEvent(hitAudioEvent);
}

void ZaskFighterAnimationsBaseBehaviourActor::LaunchEvadeAnim() const {
  Trigger("Evade");
  AudioEventsBroadcaster::SendAudioEvent(evadeAudioEvent);
}

void ZaskFighterAnimationsBaseBehaviourActor::ShowParticles(const Ref<SceneObject>& effect,
                                                            vec3 place) const {
  // Without a hit position, or if no effect was created, nothing is shown.
  SceneObject* particles = hitPosition ? PlayEffectOn(effect, *hitPosition) : nullptr;
  if (!particles) return;
  // The place is an offset in local coordinates: OnHit shifts the effect by 1 in x and -1.2 in y,
  // while OnDie leaves it at the origin. The effect and its children take the layer of
  // hitPosition, so that they are drawn together with it.
  particles->Place().SetLocalPosition(place);
  SetLayerRecursively(*particles, hitPosition->layer);
}

void ZaskFighterEventListener::Describe(ClassDescription& is) {
  using Listener = ZaskFighterEventListener;
  is.Named("ZaskFighterEventListener");
  is.Field("animationBaseActor", &Listener::animationBaseActor);
  // These names must match the events in the clips. The end events pass on to the actor's cue, the
  // other two to its particles.
  is.Method("OnExitEnded", &Listener::OnExitEnded);
  is.Method("OnEnterEnded", &Listener::OnEnterEnded);
  is.Method("OnHit", &Listener::OnHit);
  is.Method("OnDie", &Listener::OnDie);
}

}  // namespace qv
