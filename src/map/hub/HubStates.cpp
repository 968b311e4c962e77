#include "map/hub/HubStates.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/utils/QuorvaneUtils.h"
#include "data/BlackBoard.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/rewards/RewardController.h"
#include "map/camera/MapCameraController.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/ChapterSounds.h"
#include "map/hub/IHubWindow.h"
#include "map/hub/TableHologram.h"
#include "map/planet/MapController.h"
#include "platform/draw/Camera.h"

namespace qv {

void HubState::Init() { myOwner = static_cast<BrivoBayFSM*>(owner); }

// ---- At the table ----

void BrivoBayState::Enter(const FSM::Parameters& parameters) {
  HubState::Enter(parameters);
  BrivoBayFSM::OnBrivoBayFSMChangedState();
  if (BlackBoard::Instance()->cameFromGame) {
    myOwner->Start(AutoLoadLastPlanet());
    return;
  }
  const QVManager& root = *QVManager::Instance();
  root.rewardController->CheckRewardsQuietly();
  if (!myOwner->isFTUE) root.promotionsController->RequestBrivoBayPromotions();
}

Routine BrivoBayState::AutoLoadLastPlanet() {
  co_await EndOfFrame();
  myOwner->StartLoadingPlanet(myOwner->CurrentMemoryData().memoryName, true, false);
}

// ---- Flight to a map ----

void LoadingState::Enter(const FSM::Parameters& parameters) {
  HubState::Enter(parameters);
  transitionEnded = false;
  isLeavingRoom = false;
  myOwner->Start(PreLoadSoundsForMap(myOwner->CurrentMemoryData().memoryName));
  CameraBlend& flight = *QuorvaneUtils::Instance();
  flight.easeInOut = myOwner->flightIn;
  flight.InitBlending(*myOwner->mainCamera);
  flight.CreateBackupIfNotExists(*myOwner->mainCamera);
  myOwner->hologram->HideHologram();
  BrivoBayFSM::OnBrivoBayFSMChangedState();
}

void LoadingState::EachFrame() {
  if (transitionEnded) return;
  Camera& camera = *myOwner->mainCamera;
  const Camera& end = *myOwner->endCamera;
  const vec3 positionBefore = camera.Place().Position();
  const quat rotationBefore = camera.Place().Rotation();
  // Skip the flight if the loading screen hides it.
  if (LoadingScreen::isInstanced()) {
    camera.Place().SetPosition(end.Place().Position());
    camera.Place().SetRotation(end.Place().Rotation());
    transitionEnded = true;
  } else {
    transitionEnded = QuorvaneUtils::Instance()->BlendCameraProperties(camera, end);
  }
  if (myOwner->room->IsActiveItself()) PassGlobe(camera, positionBefore, rotationBefore);
  if (!transitionEnded) return;
  myOwner->SetAsFinishedTransition();
  myOwner->TryToChangeToStatePlanet();
}

// Hides the room as soon as the camera reaches the globe, because the rest of the room would only flash by.
// The last image of the room, which the globe fills, is captured and fades out over the stars. The camera
// waits in front of the globe until it has been captured.
void LoadingState::PassGlobe(Camera& camera, vec3 positionBefore, quat rotationBefore) {
  constexpr float THROUGH = 1;
  if (camera.WorldToScreen(myOwner->planetDummy->Place().Position()).z >= THROUGH) return;
  IHubWindow* window = transitionEnded ? nullptr : IHubWindow::Find();
  if (!window) return myOwner->room->SetActive(false);
  camera.Place().SetPosition(positionBefore);
  camera.Place().SetRotation(rotationBefore);
  if (!std::exchange(isLeavingRoom, true))
    window->Dissolve([room = myOwner->room] { room->SetActive(false); });
}

// ---- On the map ----

void PlanetState::Enter(const FSM::Parameters& parameters) {
  HubState::Enter(parameters);
  BrivoBayFSM::OnBrivoBayFSMChangedState();
  MapController& map = *MapController::Current();
  SceneObject& camera = myOwner->mainCamera->Object();
  camera.SetParent(&map.cameraMap->Object());
  camera.Place().SetLocalPosition(vec3(0));
  camera.Place().SetLocalAngles(vec3(0));
  // Once the map's camera has faded in, the map covers everything that the hub's camera draws, so disable the
  // hub's camera.
  MapCameraController::OnBlendFinished.Subscribe(&map, [this] { myOwner->mainCamera->SetEnabled(false); });
  map.InitComponent();
  myOwner->hologram->SetActiveHolo(false);
}

// ---- Flight back ----

void UnloadingState::Enter(const FSM::Parameters& parameters) {
  HubState::Enter(parameters);
  myOwner->TakeCameraBack();
  CameraBlend& flight = *QuorvaneUtils::Instance();
  flight.easeInOut = myOwner->flightOut;
  flight.InitBlending(*myOwner->mainCamera);
  BrivoBayFSM::OnBrivoBayFSMChangedState();
}

void UnloadingState::EachFrame() {
  CameraBlend& flight = *QuorvaneUtils::Instance();
  if (flight.BlendCameraProperties(*myOwner->mainCamera, *flight.GetBackup()))
    myOwner->ChangeStateToBrivoBay();
}

void UnloadingState::Exit(FSMState* nextState) {
  HubState::Exit(nextState);
  myOwner->hologram->AppearHologram();
  if (ISoundManager* sound = AudioEventsBroadcaster::Master()) sound->CleanUnusedLists();
}

}  // namespace qv
