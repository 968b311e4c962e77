/*
 * Drives a scenery actor through events. WhenCreated initialises the actor at once if the level is
 * ready and otherwise waits for the level, while the entrance depends separately on the loading
 * screen. InitComponent subscribes to the win, and each reaction ends in Trigger, which passes a
 * name to the animator. The subscriptions are kept as members so that they can be ended early.
 */
#include "scene/actors/AbstractIdleActorController.h"

#include "app/scenes/LoadingScreen.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void AbstractIdleActorController::Describe(ClassDescription& is) {
  using Self = AbstractIdleActorController;
  is.Named("AbstractIdleActorController");
  is.Field("onWinTrigger", &Self::onWinTrigger);
  is.Field("onEndedLoadingScreenTrigger", &Self::onEndedLoadingScreenTrigger);
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Field("myParticle", &Self::myParticle);
  // Registered through the base class, but the call is virtual, so a subclass's override runs.
  is.Method("LaunchTriggerEvent", &Self::LaunchTriggerEvent);
  is.Method("PlayParticle", &Self::PlayParticle);
  is.Method("StopParticle", &Self::StopParticle);
}

void AbstractIdleActorController::WhenCreated() {
  const Match3Logic* logic =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->logic.Get() : nullptr;
  if (logic && logic->IsMatch3EngineInitialized()) {
    // On this path InitComponent runs before ActorLoader calls Configure. On the other path it may
    // run afterwards, so overrides must not rely on the configuration being there.
    InitComponent();
  } else {
    levelLoaded = Match3Logic::OnLevelLoaded.Subscribe(this, [this] {
      // Ended first, so that a later level load doesn't initialise the actor again.
      levelLoaded.End();
      InitComponent();
    });
  }
  SubscribeToLoadingScreenAction();
}

void AbstractIdleActorController::SubscribeToLoadingScreenAction() {
  if (onEndedLoadingScreenTrigger.empty()) return;
  // Without a loading screen there is no closing to wait for, so the entrance plays immediately.
  if (!LoadingScreen::isInstanced()) return Trigger(onEndedLoadingScreenTrigger);
  loadingScreenEnded =
      LoadingScreen::OnEndedLoadingScreen.Subscribe(this, [this] { Trigger(onEndedLoadingScreenTrigger); });
}

void AbstractIdleActorController::Subscribe() {
  // Ending the previous subscription keeps a repeated call from leaving two handlers for one win.
  won.End();
  won = Match3Logic::OnWinGame.Subscribe(this, [this] { Handle_OnWinGame(); });
}

void AbstractIdleActorController::Unsubscribe() {
  won.End();
  loadingScreenEnded.End();
}

void AbstractIdleActorController::Handle_OnWinGame() {
  // The actor reacts to one win per subscription. To react again, it needs another call of
  // Subscribe.
  won.End();
  Trigger(onWinTrigger);
}

void AbstractIdleActorController::Trigger(const std::string& trigger) {
  if (myAnimator && !trigger.empty()) myAnimator->Trigger(trigger);
}

void AbstractIdleActorController::PlayParticle() {
  if (myParticle) myParticle->Play();
}

void AbstractIdleActorController::StopParticle() {
  if (myParticle) myParticle->Stop();
}

}  // namespace qv
