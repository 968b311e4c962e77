/*
 * Controls the airship on two maps through methods that animation clips call by name. The base
 * class handles the sand, the glow of the engine and hiding the ship. The Drennos ship adds a
 * take-off together with its shadow and cloth, and reports to its cinematic actor when its scene
 * is over. The Vellumor ship lands when the camera's automatic movement ends, and can open a
 * level.
 */
#include "map/scenery/CargoShips.h"

#include "core/objects/GlowLooper.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/cinematics/CinematicActor.h"
#include "map/cinematics/SceneDirector.h"
#include "map/planet/MapController.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void CargoShip::Describe(ClassDescription& is) {
  is.Field("ship", &CargoShip::ship);
  is.Field("sandParticle", &CargoShip::sandParticle);
  is.Field("glowLooper", &CargoShip::glowLooper, is.FROM_TREE);
  is.Method("PlayParticle", &CargoShip::PlayParticle);
  is.Method("StopParticle", &CargoShip::StopParticle);
  is.Method("StartEngine", &CargoShip::StartEngine);
  // Disable is virtual, so a clip that calls it through this entry runs the override on Drennos,
  // which also hides the shadow.
  is.Method("Disable", &CargoShip::Disable);
}

// The glow stays hidden until StartEngine shows it and initialises the looper.
void CargoShip::WhenStarted() { glowLooper->_renderer->visible = false; }
void CargoShip::PlayParticle() { sandParticle->Play(); }
void CargoShip::StopParticle() { sandParticle->Stop(); }
void CargoShip::Disable() { ship->Object().SetActive(false); }

void CargoShip::StartEngine() {
  glowLooper->_renderer->visible = true;
  glowLooper->InitComponent();
}

namespace Drennos {

void QuintellarCorvathController::Describe(ClassDescription& is) {
  using Own = QuintellarCorvathController;
  is.Extends<CargoShip>();
  is.Named("Drennos.QuintellarCorvathController");
  is.Field("shadow", &Own::shadow);
  is.Field("cloth", &Own::cloth);
  is.Field("cinematicActor", &Own::cinematicActor, is.FROM_OBJECT);
  is.Field("waitTimeUntilNextPlanetPopup", &Own::waitTimeUntilNextPlanetPopup);
  is.Method("TakeOff", &Own::TakeOff);
  is.Method("ShowCommingSoon", &Own::ShowCommingSoon);
  is.Method("WaitAndShowCommingSoon", &Own::WaitAndShowCommingSoon);
}

void QuintellarCorvathController::TakeOff() {
  // All three animators get the trigger in the same call, so that the shadow and the cloth move in
  // step with the ship. Each of them needs a trigger with this name.
  for (const Ref<Animator>& part : {ship, shadow, cloth}) part->Trigger("TakeOff");
  // Input goes off before the take-off is announced, so whatever the announcement sets off starts
  // with the map already blocked.
  MapController::Current()->DisableInput(this);
  MapController::OnShipTakesOff();
}

void QuintellarCorvathController::ShowCommingSoon() { cinematicActor->CallToOnActionCompleted(); }

Routine QuintellarCorvathController::ReportLater() {
  // With the default of 1, the report comes one second after WaitAndShowCommingSoon, which itself
  // returns without waiting.
  co_await Seconds(waitTimeUntilNextPlanetPopup);
  ShowCommingSoon();
}

void QuintellarCorvathController::Disable() {
  CargoShip::Disable();
  shadow->Object().SetActive(false);
}

}  // namespace Drennos

namespace Vellumor {

void QuintellarCorvathController::Describe(ClassDescription& is) {
  is.Extends<CargoShip>();
  is.Named("Vellumor.QuintellarCorvathController");
  is.Field("levelIndex", &QuintellarCorvathController::levelIndex);
  is.Method("OpenLevelScreen", &QuintellarCorvathController::OpenLevelScreen);
}

void QuintellarCorvathController::WhenCreated() {
  // The value that the event passes is ignored: the ship gets "Land" whether it is true or false.
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(this, [this](bool) { ship->Trigger("Land"); });
}

void QuintellarCorvathController::OpenLevelScreen() { OpenLevelOnMap(levelIndex); }

}  // namespace Vellumor

}  // namespace qv
