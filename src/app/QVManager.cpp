/*
 * Prepares the root object when it is created and drives the start-up when it is enabled.
 * WhenEnabled calls InitQVManager, which starts the routine of the IStartUp component; CheckReady
 * polls the content and ends in DeclareReady, which sets the static reference behind IsReady and
 * wakes the listeners of WhenReady. SaveGame hands its callback to the cloud hook and then writes
 * through the memory card.
 */
#include "app/QVManager.h"

#include <cmath>

#include "app/device/DiskSpacePlugin.h"
#include "app/device/NoSpaceDialog.h"
#include "app/updates/ExternalDataController.h"
#include "core/log/Debug.h"
#include "data/catalogues/ColorsAsset.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "platform/describe/Describe.h"
#include "platform/screen/Screen.h"
#include "platform/services/ContentServer.h"
#include "platform/system/Calendar.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

constexpr int MAX_SCREEN_HEIGHT = 1920;

void CapScreen() {
  Screen& screen = Screen::Main();
  if (screen.Size().y <= MAX_SCREEN_HEIGHT) return;
  // The width follows from the aspect ratio, so the picture isn't distorted: 1440 x 2560 has the
  // ratio 0.5625 and becomes 1080 x 1920.
  screen.SetSize({std::lround(screen.Aspect() * MAX_SCREEN_HEIGHT), MAX_SCREEN_HEIGHT});
}

}  // namespace

void QVManager::Describe(ClassDescription& is) {
  is.Named("QVManager");
  is.Field("externalDataController", &QVManager::externalDataController, ClassDescription::FROM_TREE);
  is.Field("memoryCard", &QVManager::memoryCard, ClassDescription::FROM_TREE);
}

void QVManager::WhenCreated() {
  CapScreen();
  if (!memoryCard) return;
  memoryCard->applicationVersion = Version();
  // Assigns the function itself, not its result, because the index may be replaced while the game
  // is running.
  memoryCard->levelIndex = GameLevels;
}

// Starts the initialisation here instead of in WhenCreated, because only now do all controllers in the tree
// exist.
void QVManager::WhenEnabled() {
  if (!IsReady()) InitQVManager();
}

std::string QVManager::Version() { return GameVersion(); }

// ---- Start-up ----

void QVManager::InitQVManager() {
  // This check comes before the flag is set, so a later call can try again once there is space.
  if (!DiskSpacePlugin::HasSpaceForSaves()) return ShowNoSpaceForSaves();
  if (isInitializating) return;
  isInitializating = true;
  if (IStartUp* startUp = Object().Find<IStartUp>()) Start(startUp->InitAsyncQVManager());
}

void QVManager::WhenReady(Owner* listener, std::function<void()> begin) {
  if (IsReady()) return begin();
  // Subscribes before starting anything, so that the listener is also reached if the
  // initialisation finishes during the call below.
  OnQVManagerReady.Subscribe(listener, std::move(begin));
  // Only start the initialisation of an existing instance. A new one starts it by itself.
  if (QVManager* root = Current())
    root->InitQVManager();
  else
    Instance();
}

Routine QVManager::CheckReady() {
  while (!IsSystemReady()) {
    Debug::Log("CHECK READY");
    co_await NextFrame();
  }
  DeclareReady();
}

bool QVManager::IsSystemReady() const {
  // A missing controller counts as not ready, so CheckReady keeps waiting instead of dereferencing
  // null.
  return externalDataController && externalDataController->externalDataReady && Configuration().isLoaded;
}

void QVManager::DeclareReady() {
  if (IsReady()) return;
  // Set before the event is raised, so that a listener that calls IsReady or WhenReady already
  // sees the game as ready. The check above keeps a second call from notifying the listeners
  // again.
  ready = this;
  OnQVManagerReady();
}

// ---- Saving ----

void QVManager::SaveGame(bool force, std::function<void(bool)> onSaveGame) {
  const std::string& scene = GetWorld().ActiveScene().name;
  // A save skipped here also drops onSaveGame without calling it. Callers that need the callback
  // in these scenes have to set force.
  if (!force && (scene == SPLASH_SCENE || scene == MAIN_SCENE)) {
    Debug::Log("Saved disabled in splash and main scenes for Android platform at least force is true");
    return;
  }
  // The callback is passed on before the save, because the upload that follows the save is what
  // calls it.
  if (onSaveGame) OnSaveHandlerGiven(onSaveGame);
  memoryCard->SaveGame(cloudId ? cloudId() : std::nullopt);
}

// ---- Data ----

DataConf& QVManager::Configuration() { return DataConf::active; }
const Json& QVManager::GameLevels() { return qv::GameLevels::Active(); }
const ColorsAsset& QVManager::ColorTypes() { return ColorsAsset::Get(); }
const TileTypeAsset& QVManager::TileTypes() { return TileTypeAsset::Get(); }

void QVManager::CheckTimeAntiCheating() {
  // Only switches the guard off. If the protection is enabled, the calendar keeps its current
  // setting.
  if (!Configuration().settings.enableTimeAntiCheating) GetWorld().Get<Calendar>().SetGuarded(false);
}

}  // namespace qv
