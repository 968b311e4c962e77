/*
 * Lets four kinds of friendly characters react to timers, level events and calls from their
 * animations. Those that override InitComponent call Subscribe first and then add their own
 * source: a routine that alternates two triggers, the completion of a goal, or the events of the
 * connection tiles. Apart from triggers, one character plays sparks, and another is moved along a
 * line by Roll in step with a clip.
 */
#include "scene/idle/Friends.h"

#include "engine/collecting/QVConnectionSpawner.h"
#include "levelflow/ILevelInterface.h"
#include "platform/animate/Clip.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/Cues.h"

namespace qv {

void DrennosQuenmarKR6Controller::Describe(ClassDescription& is) {
  using Self = DrennosQuenmarKR6Controller;
  is.Extends<AbstractIdleActorController>();
  is.Named("DrennosQuenmarKR6Controller");
  is.Field("speed", &Self::speed);
  is.Field("maxSpeed", &Self::maxSpeed);
  is.Field("goBackAnim", &Self::goBackAnim);
  is.Field("goFrontAnim", &Self::goFrontAnim);
  is.Field("direction", &Self::direction);
  is.Method("StartGoBack", &Self::StartGoBack);
  is.Method("StartGoFront", &Self::StartGoFront);
}

void DrennosQuenmarKR6Controller::InitComponent() {
  Subscribe();
  // With a length of 1, the direction does not affect how far Roll moves. A zero vector is left
  // alone, because normalising it would divide by zero.
  if (direction != vec3(0)) direction = glm::normalize(direction);
  backAndFront = Start(GoBackAndFront());
}

void DrennosQuenmarKR6Controller::Handle_OnWinGame() {
  AbstractIdleActorController::Handle_OnWinGame();
  // Ends the alternation, so the timer fires no more triggers after a win.
  backAndFront.Stop();
}

Routine DrennosQuenmarKR6Controller::GoBackAndFront() {
  // Fires GoBack after 10 seconds, GoFront after 20, and so on, so the character is expected to
  // start at the front.
  for (bool isFront = true;; isFront = !isFront) {
    co_await Seconds(10);
    Trigger(isFront ? "GoBack" : "GoFront");
  }
}

Routine DrennosQuenmarKR6Controller::Roll(const Clip* clip, float sense) {
  // A missing clip or one of zero length ends the routine at once, which also keeps the division
  // by the length below valid.
  for (float time = 0; clip && time < clip->length;) {
    // Limit the last step to the end of the clip, so that KR6 returns exactly to its starting point.
    const float seconds = std::min(Object().FrameTime(), clip->length - time);
    // The curve is read at the played fraction of the clip, from 0 to 1. maxSpeed is a distance
    // per frame at 60 frames a second: with 0.1 and a curve value of 1, a frame of 1/30 second
    // moves 0.2.
    const float way = speed.At(time / clip->length) * maxSpeed * 60 * seconds;
    Place().SetLocalPosition(Place().LocalPosition() + direction * (sense * way));
    // Adds the whole frame, not the shortened step, so that the loop surely ends. In a clip of 1
    // second, a frame of 0.02 at 0.99 moves for 0.01 and sets the time to 1.01.
    time += Object().FrameTime();
    co_await NextFrame();
  }
}

void KR6SparkyActorController::Describe(ClassDescription& is) {
  using Self = KR6SparkyActorController;
  is.Extends<AbstractIdleActorController>();
  is.Named("KR6SparkyActorController");
  is.Field("sparkParticle", &Self::sparkParticle);
  is.Method("PlaySparkParticle", &Self::PlaySparkParticle);
}

void KR6SparkyActorController::PlaySparkParticle() { PlayParticles(sparkParticle); }

void LumbraxYsmeraiController::Describe(ClassDescription& is) {
  using Self = LumbraxYsmeraiController;
  is.Extends<AbstractIdleActorController>();
  is.Named("LumbraxYsmeraiController");
  is.Field("onAlertTrigger", &Self::onAlertTrigger);
}

void LumbraxYsmeraiController::InitComponent() {
  Subscribe();
  // The object passed with the event is ignored, so each completed goal fires the same trigger.
  ILevelInterface::OnGoalCompleted.Subscribe(this, [this](SceneObject&) { Trigger(onAlertTrigger); });
}

void VellumorBarCharacterController::Describe(ClassDescription& is) {
  using Self = VellumorBarCharacterController;
  is.Extends<AbstractIdleActorController>();
  is.Named("VellumorBarCharacterController");
  is.Field("reactToOnCreate", &Self::reactToOnCreate);
  is.Field("reactToOnDestroy", &Self::reactToOnDestroy);
  is.Field("reactToOnConnected", &Self::reactToOnConnected);
  is.Field("reactToOnCollected", &Self::reactToOnCollected);
  is.Field("triggerOnCreate", &Self::triggerOnCreate);
  is.Field("triggerOnDestroy", &Self::triggerOnDestroy);
  is.Field("triggerOnConnected", &Self::triggerOnConnected);
  is.Field("triggerOnCollected", &Self::triggerOnCollected);
  is.Field("reactionWaitTime", &Self::reactionWaitTime);
}

template <class... Args>
void VellumorBarCharacterController::ReactTo(Event<Args...>& event, const std::string& trigger) {
  // The trigger is captured by reference, so it must be a field of this object; a temporary string
  // would be gone when the event fires.
  event.Subscribe(this, [this, &trigger](Args...) {
    // timeSinceLastReaction holds the moment of the last reaction, not a duration, and is shared
    // by all subscribed events. With a wait of 2 and a reaction at 10, events up to and including
    // 12 are dropped, not postponed.
    if (LevelTime() <= timeSinceLastReaction + reactionWaitTime) return;
    timeSinceLastReaction = LevelTime();
    Trigger(trigger);
  });
}

void VellumorBarCharacterController::InitComponent() {
  Subscribe();
  // The flags are read only here, so changing one later has no effect on the subscriptions.
  if (reactToOnCreate) ReactTo(QVConnectionTile::OnCreated, triggerOnCreate);
  if (reactToOnDestroy) ReactTo(QVConnectionTile::OnDestroyed, triggerOnDestroy);
  auto* connectionSpawner = GetWorld().Find<QVConnectionSpawner>();
  // The tile events above do not depend on a spawner and stay subscribed without one; only the
  // next two need it.
  if (!connectionSpawner) return;
  if (reactToOnConnected) ReactTo(connectionSpawner->OnTilesConnected, triggerOnConnected);
  if (reactToOnCollected) ReactTo(connectionSpawner->OnTilesCollected, triggerOnCollected);
}

}  // namespace qv
