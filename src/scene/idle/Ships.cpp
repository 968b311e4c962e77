/*
 * Drives two kinds of ships in the scenery: one that is unveiled and later carries the player out
 * of the level, and one that is set up once from a configuration. For the first, a destroyed
 * irregular cage leads to Unveil and the custom win event to TakeOff. The take-off animation then
 * calls ExitCorvathAnimation, which leaves the level, so the exit depends on that animation
 * reaching its end.
 */
#include "scene/idle/Ships.h"

#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/objects/GlowLooper.h"
#include "engine/cages/IrregularCagePanel.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void QuintelarCorvathQuenmarActorController::Describe(ClassDescription& is) {
  using Self = QuintelarCorvathQuenmarActorController;
  is.Extends<AbstractIdleActorController>();
  is.Named("QuintelarCorvathQuenmarActorController");
  is.Field("tarpAnimator", &Self::tarpAnimator);
  is.Field("glowLooper", &Self::glowLooper, is.FROM_OBJECT);
  is.Field("unveilAudioEvent", &Self::unveilAudioEvent);
  is.Field("flyAudioEvent", &Self::flyAudioEvent);
  is.Method("ExitCorvathAnimation", &Self::ExitCorvathAnimation);
}

void QuintelarCorvathQuenmarActorController::InitComponent() {
  Subscribe();
  // The custom exit is requested by the ship, not by the level, because the player could otherwise never
  // leave a level whose ship is missing.
  if (QVGame::IsInstanceValid() && myAnimator) QVGame::Instance()->SetCustomExit();
  ILevelInterface::OnWinCustom.Subscribe(this, &QuintelarCorvathQuenmarActorController::TakeOff);
  IrregularCagePanel::OnIrregularCagePanelDestroyed.Subscribe(this,
                                                              [this](IrregularCagePanel&) { Unveil(); });
  if (glowLooper) glowLooper->InitComponent();
}

void QuintelarCorvathQuenmarActorController::Unveil() {
  Trigger("Match");
  // The tarpaulin has its own animator and must get its trigger together with the ship's, here and
  // in TakeOff, or the two would drift apart.
  FireTrigger(tarpAnimator, "Match");
  AudioEventsBroadcaster::SendAudioEvent(unveilAudioEvent);
}

void QuintelarCorvathQuenmarActorController::TakeOff() {
  Trigger("Fly");
  FireTrigger(tarpAnimator, "FlyAway");
  if (glowLooper) glowLooper->FullPower();
  AudioEventsBroadcaster::SendAudioEvent(flyAudioEvent);
}

void QuintelarCorvathQuenmarActorController::ExitCorvathAnimation() { GoToBrivoBayFromGame(); }

void ShipIdleFlyingActorController::Describe(ClassDescription& is) {
  using Self = ShipIdleFlyingActorController;
  is.Extends<AbstractIdleActorController>();
  is.Named("ShipIdleFlyingActorController");
  is.Field("engineObjects", &Self::engineObjects);
}

void ShipIdleFlyingActorController::Configure(const std::vector<std::string>& configuration) {
  // This check has to come before front(), which requires a non-empty vector.
  if (!CheckConfigurationValid(configuration)) return;
  const std::string manner = ToLower(configuration.front());
  if (manner == "shortflight") SetParameter(myAnimator, "ShortFlight", true);
  // Only the first word counts, in any case: "Still" parks the ship and turns its engines off,
  // "ShortFlight" just sets its parameter, and another word changes nothing.
  if (manner != "still") return;
  SetParameter(myAnimator, "Still", true);
  DisableEngine();
}

void ShipIdleFlyingActorController::DisableEngine() {
  for (const Ref<SceneObject>& engine : engineObjects) ShowProp(engine, false);
}

}  // namespace qv
