/*
 * Runs a planet's map from its creation to its destruction. WhenCreated copies the result of the
 * last game and takes over the path, and InitComponent then prepares windows, camera, images and
 * nodes. Once no loading screen is in the way, the flow starts, followed by the programmed events
 * and the tweaks. Windows, the loading screen and path updates share one counter of input locks,
 * so each DisableInput needs its EnableInput. Most waiting is done by handlers that unsubscribe
 * themselves when they are called.
 */
#include "map/planet/MapController.h"

#include "app/QVManager.h"
#include "app/scenes/LoadingScreen.h"
#include "audio/MasterSoundManager.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "core/log/Debug.h"
#include "core/quality/DisableRenderByCameraDistance.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "map/camera/MapCameraController.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/flow/FlowManager.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/PathInfo.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "missions/MissionsManager.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/input/WindowCalls.h"
#include "ui/manager/WindowManager.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

namespace {

// Blocks input until the windows are ready. After that, a window that has opened holds its own lock.
Routine LockWhileWindowsMove(MapController* map) {
  map->DisableInput(map);
  // A missing WindowManager counts as ready, so the lock isn't held while there is nothing to wait
  // for.
  const auto haveRested = [] { return !WindowManager::Current() || WindowManager::Current()->IsReady(); };
  co_await Until(haveRested);
  map->EnableInput(map);
}

}  // namespace

void MapController::Describe(ClassDescription& is) {
  is.Named("MapController");
  is.Field("flowManager", &MapController::flowManager, is.FROM_TREE);
  is.Field("cameraMap", &MapController::cameraMap, is.FROM_TREE);
  is.Field("moveCameraBehaviour", &MapController::moveCameraBehaviour, is.FROM_TREE);
  is.Field("pathDrawer", &MapController::pathDrawer, is.FROM_TREE);
  is.Field("customActionEnterMapListener", &MapController::customActionEnterMapListener, is.FROM_TREE);
  is.Field("checkTutorials", &MapController::checkTutorials);
  is.Field("tutorialActionPrefab", &MapController::tutorialActionPrefab);
}

const std::string& MapController::Chapter() const { return pathDrawer->Chapter(); }

// ---- Creation and destruction ----

void MapController::WhenCreated() {
  shown = this;
  BlackBoard& notes = *BlackBoard::Instance();
  cameFromGameBlackBoardCached = notes.cameFromGame;
  isWinBlackboardCached = notes.isWin;
  isFarthestLevelBlackBoardCached = notes.isFarthestLevel;
  wasAlreadyCompletedBlackBoardCached = notes.wasAlreadyCompleted;
  levelNumberBlackBoardCached = notes.levelNumber;
  // These two are reset immediately, whereas isWin and cameFromGame keep their values until
  // HandleOnFlowCompleted.
  notes.cameFromMap = notes.isRestart = false;

  TakeOverPath();
  cameraMap->SetEnabled(false);
  DisableRenderByCameraDistance::mapCamera = cameraMap;
  // Subscribed here, before HandleOnEndedLoadingScreen starts the flow, so that the pre-checks
  // aren't missed.
  flowManager->OnFlowPreChecks.Subscribe(this, &MapController::HandleOnFlowPreChecks);
}

// Uses the path that the hub has created for its flight. If there is no hub, creates the path from its
// template.
void MapController::TakeOverPath() {
  if (BrivoBayFSM::Current())
    currentPathInfo = BrivoBayFSM::Current()->GetCurrentPathInfo();
  else if (const auto* path = FindTemplate<PathInfo>("templates/map/paths/" + Chapter()))
    currentPathInfo = GetWorld().Instantiate(*path);
  // With neither a hub path nor a template, currentPathInfo stays null and the camera keeps its
  // own distance.
  if (!currentPathInfo) return;
  currentPathInfo->Object().SetParent(pathDrawer->Object().Parent());
  moveCameraBehaviour->T_CurrentDistance = currentPathInfo->distance;
}

void MapController::InitComponent() {
  // If the manager isn't ready, this call only starts its initialisation, and nothing below is
  // executed.
  if (!QVManager::IsReady()) return QVManager::Instance()->InitQVManager();
  if (!WindowManager::Current()) WindowManager::Instance()->Init(WindowId::BrivoBayMain);
  ShowHubWindow();

  TobrinInputManager::Instance()->AddNewCameraForRaycast(*cameraMap);
  if (MasterSoundManager::IsInstanceValid())
    MasterSoundManager::Instance()->Enable3DAudio(&cameraMap->Object());
  heroicImagesBundle = GameNames::BUNDLE_HEROIC_IMAGES + ToLower(Chapter());
  // For an excluded atlas nothing is loaded and the handle stays empty. Otherwise the handle is
  // kept until WhenDestroyed.
  if (!DataConf::active.assetBundles.IsAtlasExcluded(heroicImagesBundle))
    heroicImages = AssetBundleDownloadManager::LoadAssetBundle(heroicImagesBundle);
  OfferNextGate();
  moveCameraBehaviour->InitComponent();
  Start(SwitchCameraOn());

  NavigateTo::OnNavigated.Subscribe(this, [this](NavigateTo&) { Start(LockWhileWindowsMove(this)); });
  QuorvaneWindowLogic::OnEnter.Subscribe(this, &MapController::HandleOnWindowEnter);
  QuorvaneWindowLogic::OnExit.Subscribe(this, [this](WindowId) { Start(EnableInputSoon()); });
  // Creates the buttons first, because OnInitNodes and the flow follow and work with the nodes.
  pathDrawer->CheckPaths(true, false);
  if (!LoadingScreen::isInstanced()) return HandleOnEndedLoadingScreen();
  // After a level, the nodes are visible immediately. Block input, so that the player can't tap them through
  // the loading screen.
  LaunchInitNodes();
  DisableInput(this);
  // Remembers that the lock above was taken. HandleOnEndedLoadingScreen also runs without a
  // loading screen, and must not release a lock then.
  isBehindLoadingScreen = true;
  LoadingScreen::OnEndedLoadingScreen.Subscribe(this, &MapController::HandleOnEndedLoadingScreen);
}

void MapController::ShowHubWindow() {
  WindowManager& windows = *WindowManager::Instance();
  if (!windows.IsOpen(WindowId::BrivoBayMain))
    windows.NavigateTo(WindowId::BrivoBayMain, std::nullopt, ExecuteIfReady);
}

void MapController::OfferNextGate() {
  // The gate is looked up at each call instead of being stored now, so the answer follows the
  // player's progress. The function holds the path rather than this, and returns nothing if the
  // path or a next gate is missing.
  VirtualPaymentsManager::Current().nextGateOfMap =
      [path = pathDrawer]() -> std::optional<VirtualPaymentsManager::Gate> {
    if (!path || !path->GetCurrentHeroic()) return std::nullopt;
    return VirtualPaymentsManager::Gate{path->Chapter(), path->GetCurrentHeroic()->LevelNumber()};
  };
}

Routine MapController::SwitchCameraOn() {
  co_await EndOfFrame();
  cameraMap->Object().Find<MapCameraController>()->InitCamera();
}

void MapController::HandleOnEndedLoadingScreen() {
  LoadingScreen::OnEndedLoadingScreen.Unsubscribe(this, &MapController::HandleOnEndedLoadingScreen);
  if (std::exchange(isBehindLoadingScreen, false)) EnableInput(this);
  // Subscribe first, because a flow that doesn't have to wait for anything finishes within ExecuteFlow.
  flowManager->OnFlowCompleted.Subscribe(this, &MapController::HandleOnFlowCompleted);
  flowManager->Init();
  flowManager->ExecuteFlow();
  // Runs after ExecuteFlow has returned, so events with blockMapFlow enter QueuedCustomActions
  // only at this point.
  customActionEnterMapListener->ValidateCustomActions();
  LaunchOnCustomEnter();
}

void MapController::HandleOnFlowPreChecks() {
  flowManager->OnFlowPreChecks.Unsubscribe(this, &MapController::HandleOnFlowPreChecks);
  if (checkTutorials) OnMapFlowPreChecks(*this);
}

void MapController::HandleOnFlowCompleted() {
  flowManager->OnFlowCompleted.Unsubscribe(this, &MapController::HandleOnFlowCompleted);
  // Otherwise a map created later could copy the same result again. The copies in this map keep
  // their values.
  BlackBoard::Instance()->isWin = BlackBoard::Instance()->cameFromGame = false;
}

void MapController::WhenDestroyed() {
  Singleton::WhenDestroyed();
  // Another map may already have registered itself, and its entry must stay.
  if (shown == this) shown = nullptr;
  DisableInput(this);
  // Ask IsInstanceValid first, because Instance could create the manager again during destruction.
  // The camera may already be gone, too.
  if (MasterSoundManager::IsInstanceValid())
    MasterSoundManager::Instance()->Disable3DAudio(cameraMap ? &cameraMap->Object() : nullptr);
  if (TobrinInputManager::IsInstanceValid() && cameraMap)
    TobrinInputManager::Instance()->RemoveCameraForRaycast(*cameraMap);
  heroicImages = {};
}

// ---- Input ----

void MapController::DisableInput(const void*) {
  // Only the number of calls counts, because the sender is ignored. After two calls, one
  // EnableInput leaves the counter at 1 and the map blocked, and the second releases it.
  ++inputDisableLock;
  _isInputLock = true;
  if (moveCameraBehaviour) moveCameraBehaviour->isEnable = false;
}

void MapController::EnableInput(const void*) {
  // The counter stops at 0, so an extra call can't cancel a later DisableInput. Such a call still
  // clears _isInputLock, even if SetIsInputLock set it, and raises OnInputEnabled again.
  inputDisableLock = std::max(inputDisableLock - 1, 0);
  if (inputDisableLock > 0) return;
  _isInputLock = false;
  if (moveCameraBehaviour) moveCameraBehaviour->isEnable = true;
  OnInputEnabled();
}

bool MapController::TakesTaps() const {
  // Without a WindowManager the map takes no taps, unlike in LockWhileWindowsMove, where a missing
  // one counts as ready.
  return WindowManager::Current() && WindowManager::Current()->IsReady() && !IsInputLock();
}

// Blocks the map's input when a window opens, except for BoxUpTutorialPopup and MissionsPopup, which don't
// cover the map.
void MapController::HandleOnWindowEnter(WindowId id) {
  if (id != WindowId::BoxUpTutorialPopup && id != WindowId::MissionsPopup) DisableInput(this);
}

Routine MapController::EnableInputSoon() {
  // Keeps the lock for one more frame. If another window opens in the meantime, the counter goes
  // from 1 to 2 and back to 1, so input isn't enabled between the two windows.
  co_await NextFrame();
  EnableInput(this);
}

// ---- Levels ----

void MapController::MovingToNextLevel(int levelIndex) {
  levelToAutomoving = levelIndex;
  // Unsubscribing first leaves a single subscription if this is called again before the camera
  // arrives. The latest level then wins.
  MovePathCameraBehaviour::OnAutoMovingEnded.Unsubscribe(this, &MapController::HandleOnAutoMovingEnded);
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(this, &MapController::HandleOnAutoMovingEnded);
}

void MapController::MoveCameraToLevel(int levelIndex) {
  // Must come before StartAutoMove, because the movement may end immediately.
  MovingToNextLevel(levelIndex);
  moveCameraBehaviour->StartAutoMove(levelIndex, 1, false);
}

void MapController::HandleOnAutoMovingEnded(bool wasInterrupted) {
  // Also done after an interruption, so a later movement doesn't open the popup of an abandoned
  // target.
  MovePathCameraBehaviour::OnAutoMovingEnded.Unsubscribe(this, &MapController::HandleOnAutoMovingEnded);
  AbstractLevelButton* node = pathDrawer->GetBaseFromLevelIndex(levelToAutomoving);
  if (node && !wasInterrupted) node->OpenButtonLevelInfo();
}

Routine MapController::OfferLevel(int levelIndex, std::vector<WindowId> levelWindows) {
  const auto isOpen = [](WindowId id) { return WindowManager::Instance()->IsOpen(id); };
  // Checks once per frame. Once isLeaving is set, the player stays busy, so the popup no longer
  // opens.
  while (IsPlayerBusy()) {
    if (std::ranges::any_of(levelWindows, isOpen)) co_return;
    co_await NextFrame();
  }
  if (AbstractLevelButton* node = pathDrawer->GetBaseFromLevelIndex(levelIndex)) node->OpenButtonLevelInfo();
}

// Returns whether a popup is open, the missions are showing something, the camera is away from the player's
// position, or the player is leaving the map.
bool MapController::IsPlayerBusy() const {
  const WindowManager& windows = *WindowManager::Instance();
  const MissionsManager* missions = MissionsManager::Current();
  return windows.CurrentPopup() || !windows.IsReady() || (missions && missions->IsShowingAnything()) ||
         cameraTour.IsHeld() || isLeaving;
}

void MapController::ForceOpenPrelevelAfterPathUpdate(int levelIndex) {
  DisableInput(this);
  forcedPrelevelLevelIndex = levelIndex;
  // Call this before the path starts to extend. If OnUpdatingEnded has already been raised, the
  // lock stays until the next update ends.
  PathDrawer::OnUpdatingEnded.Subscribe(this, &MapController::HandleOnPathUpdated);
}

void MapController::HandleOnPathUpdated() {
  // Without this, each later update would release a lock that belongs to someone else.
  PathDrawer::OnUpdatingEnded.Unsubscribe(this, &MapController::HandleOnPathUpdated);
  EnableInput(this);
}

// ---- Events ----

void MapController::AddCustomAction(const CustomActionEnterMap& action) {
  // Compares the key, the conditions and the calls, so two events that share only their key are
  // both queued.
  if (std::ranges::count(QueuedCustomActions, action))
    Debug::LogWarning("Custom action: " + action.custom_action_key + " already in queue. Skipping.");
  else
    QueuedCustomActions.push_back(action);
}

void MapController::LaunchOnCustomEnter() {
  // Iterates over a copy, because a handler may call SetCustomEnter, which can reallocate the
  // list. Tweaks added that way aren't raised in this round.
  for (const FTUEProgressionTweak& tweak : std::vector(CustomActions)) OnCustomEnter(tweak);
}

}  // namespace qv
