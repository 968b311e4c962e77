#include "app/PlayerSave.h"
#include "app/updates/BundlesController.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "core/utils/QuorvaneUtils.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/hub/Brivo.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/ChapterDownload.h"
#include "map/hub/PathInfo.h"
#include "map/hub/TableHologram.h"
#include "map/planet/MapController.h"
#include "platform/base/ToLower.h"
#include "platform/draw/Camera.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// ---- Entering a map ----

void BrivoBayFSM::StartLoadingPlanet(const std::string& planet, bool avoidState, bool reloadSoundAssets) {
  if (avoidState && !IsFsmInBrivoBayState()) return;
  // Update the save, because the map reads the current planet from it. The save may still contain a planet
  // that no longer exists.
  PlayerSave::Card().user.SetCurrentMap(planet);
  mapScene = planet;
  BrivoGoToTable();
  AimEndCamera();
  QVManager::Instance()->UpdateLoadingImageBackgroud(false);
  QVManager::Instance()->UpdateAtlas();
  Start(LoadPlanetAsync(planet, reloadSoundAssets));
  OnStartLoadingPlanet(planet);
}

void BrivoBayFSM::BrivoGoToTable() {
  AudioEventsBroadcaster::SendAudioEvent(ambienceAudioEvent, EventOption::STOP);
  BrivosAwayTable();
  if (Ref<Brivo> robot = CurrentMemoryData().memoryBrivo) robot->GoForward();
  Start(CheckEnterOnScreen(false));
}

void BrivoBayFSM::BrivosAwayTable() {
  for (const Ref<BrivoMemory>& memory : memories)
    if (Ref<Brivo> robot = memory->brivoMemoryData.memoryBrivo) robot->GoBack();
}

void BrivoBayFSM::AimEndCamera() {
  const Ref<PathInfo> original = CurrentMemoryData().cameraPath;
  if (!original) return LogError("The camera path of {} is missing", CurrentMemoryData().memoryName);
  currentMapPath = GetWorld().Instantiate(*original);
  const Progression::Node end =
      islockNode ? DataConf::active.progression.GetNodePosition(lockNodechapter, lockNode - 1)
                 : currentMapPath->GetFirstPointPositionOnPath();
  currentMapPath->distance = end.distance;
  endCamera->Place().SetPosition(end.position);
  endCamera->Place().SetRotation(end.rotation);
}

void BrivoBayFSM::LockEndNodePosition(const std::string& chapter, int node) {
  islockNode = true;
  lockNodechapter = chapter;
  lockNode = std::max(node, 1);
}

PathInfo* BrivoBayFSM::GetCurrentPathInfo() const { return currentMapPath.Get(); }

Routine BrivoBayFSM::LoadPlanetAsync(std::string planet, bool reloadSoundAssets) {
  ResetLoadingFlags();
  ChangeStateToLoading();
  co_await OpenMapScene(planet);
  if (!MapController::Current()) {
    AbortLoading(planet);
    co_return;
  }
  BlackBoard::Instance()->brivoSelectedName = CurrentMemoryData().brivoName;
  BlackBoard::Instance()->brivoPowerUpName = CurrentMemoryData().brivoPowerUp;
  SetAsFinishedLoading();
  TryToChangeToStatePlanet();
  AudioEventsBroadcaster::SendAudioEvent(loadedPlanetAudioEvent);
  OnEndLoadingPlanet(planet);
  if (!reloadSoundAssets) co_return;
  co_await NextFrame();  // the current frame has already taken long, because it created the map
  PlayPlanetMusic();
}

// Loads the scene of the planet's map. The first planet is installed with the game, and all others are in
// bundles.
Routine BrivoBayFSM::OpenMapScene(std::string planet) {
  if (ToLower(planet) == ToLower(GameNames::DRENNOS_MAP)) {
    const std::shared_ptr<SceneLoad> load = GetWorld().LoadScene(planet, LoadMode::ADDITIVE);
    co_await *load;
    co_return;
  }
  TobrinAssetBundleManager& bundles = *TobrinAssetBundleManager::Instance();
  if (!bundles.SimulateAssetBundleInEditor() && !bundles.ManifestDownloaded()) {
    BundlesController& updater = *BundlesController::Current();
    updater.Start(updater.InitializeAssetsBundles());
    while (AssetBundleDownloadManager::Current().IsFetchingManifest()) co_await NextFrame();
  }
  co_await bundles.LoadLevelAsync("maps/" + ToLower(planet), planet, true);
}

void BrivoBayFSM::TryToChangeToStatePlanet() {
  if (!CheckEndOfLoading()) return;
  ResetLoadingFlags();
  ChangeStateToPlanet();
}

void BrivoBayFSM::AbortLoading(const std::string& planet) {
  LogWarning("The map of {} could not be loaded", planet);
  ReturnToTable();
  WindowManager::Instance()->NavigateTo(WindowId::DialogOkPopup,
                                        WindowViewConfiguration::With("map_failed_title", "map_failed_text"));
}

// ---- Leaving a map ----

void BrivoBayFSM::UnloadCurrentPlanet() {
  if (IsFsmInPlanetState()) ReturnToTable();
}

void BrivoBayFSM::ReturnToTable() {
  // Reset these flags. Otherwise, the hub would load the map again as soon as the player is back at the
  // table.
  BlackBoard::Instance()->cameFromGame = BlackBoard::Instance()->isWin = false;
  const std::string left = mapScene;
  ChangeStateToUnloading();
  AudioEventsBroadcaster::SendAudioEvent(ambienceAudioEvent);  // plays during the flight back
  CloseMapScene();
  BrivosAwayTable();
  OnUnloadedPlanet(left);
}

void BrivoBayFSM::TakeCameraBack() {
  mainCamera->Object().SetParent(worldTransform.Get());
  mainCamera->SetEnabled(true);
  room->SetActive(true);
}

// Moves the camera back to the table, where the next flight starts. A direct flight from map to map would
// show nothing on the way.
void BrivoBayFSM::MoveCameraToTable() {
  const Camera& atTable = *QuorvaneUtils::Instance()->GetBackup();
  mainCamera->Place().SetPosition(atTable.Place().Position());
  mainCamera->Place().SetRotation(atTable.Place().Rotation());
  mainCamera->fieldOfView = atTable.fieldOfView;
  UpdatePlanetRender();
  hologram->ResumeHologram();
}

// Unloads the map's scene, which also closes the map's bundle.
void BrivoBayFSM::CloseMapScene() {
  GetWorld().UnloadScene(std::exchange(mapScene, ""));
  if (currentMapPath) currentMapPath->Object().Destroy();
  currentMapPath = nullptr;
  TobrinAssetBundleManager::Instance()->ClearDictionaryOfLoadedAssets();
}

void BrivoBayFSM::LoadNextChapter(const std::string& chapter) {
  if (!IsFsmInPlanetState()) return;
  if (!Select(chapter)) return LogError("The hub has no planet \"{}\"", chapter);
  PlayerSave::Card().progression.AddProgression(chapter, GameNames::CORE_MEMORY_KEY);
  PlayerSave::Card().user.SetCurrentMap(chapter);
  ReloadPictures();
  if (CurrentMemoryData().Locked() || ChapterDownload::LacksBundles(chapter)) {
    download->Stop();
    Start(CheckEnterOnScreen(false));
    return ReturnToTable();
  }

  TakeCameraBack();
  MoveCameraToTable();
  CloseMapScene();
  BlackBoard& board = *BlackBoard::Instance();
  board.levelNumber = 1;
  board.levelNumberToStart = -1;
  board.wasAlreadyCompleted = board.isFarthestLevel = board.cameFromGame = false;
  board.isRestart = board.isWin = false;
  board.cameFromMap = true;
  StartLoadingPlanet(chapter, false, true);
}

}  // namespace qv
