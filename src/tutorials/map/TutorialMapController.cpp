/*
 * Locks the map, the windows and the back key while tutorial items play, and adds a tutorial step
 * to the map's flow. Events from TutorialsManager drive the locks: an item about to play takes
 * them, an item that stops gives them back, and the end of the run also lets the player leave the
 * map. The flow's pre-checks drive the launchers: they register, the first one inserts the step,
 * and ExecuteMapTutorials throws them all. InitComponent must run first, since it makes the
 * subscriptions.
 */
#include "tutorials/map/TutorialMapController.h"

#include "data/BlackBoard.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/flow/ControlSteps.h"
#include "map/flow/FlowManager.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "tutorials/launchers/ScreenLaunchers.h"
#include "tutorials/manager/TutorialsManager.h"
#include "ui/input/InputManager.h"

namespace qv {

void TutorialMapController::Describe(ClassDescription& is) { is.Named("TutorialMapController"); }

// Runs again for later maps, but the events are static and outlive a map, so a second subscription
// would run each handler twice.
void TutorialMapController::InitComponent() {
  if (std::exchange(isInitialized, true)) return;
  MapController::OnMapFlowPreChecks.Subscribe(this, &TutorialMapController::HandleOnMapFlowPreChecks);
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(this, &TutorialMapController::HandleOnAutoMovingEnded);
  TutorialsManager::OnBeforePlayTutorialItem.Subscribe(this, [this](AbstractTutorialItem&) {
    KeepPlayerOnMap();
    LockMap();
  });
  TutorialsManager::OnStopTutorialItem.Subscribe(this, [this](AbstractTutorialItem&) { UnlockMap(true); });
  TutorialsManager::OnFinishRunningTutorials.Subscribe(this, [this] {
    staying.Release();
    UnlockMap(true);
    // UnlockMap has just given up this object's own input lock. If the map still reports one, the
    // camera stays locked and isCameraLocked stays set.
    if (isCameraLocked && MapController::Current() && !MapController::Current()->IsInputLock())
      UnlockCamera();
  });
}

// The event system's lock is kept in BlackBoard, not here, so it would outlast this object if it
// were not given back.
void TutorialMapController::WhenDestroyed() {
  Singleton::WhenDestroyed();
  UnlockInputUI();
}

// ---- Locks ----

// Keeps the player on the map for the whole tutorial. The other locks are acquired and released by each item.
void TutorialMapController::KeepPlayerOnMap() {
  if (!staying.IsHolding()) staying = Hold(BrivoBayWindowLogic::leavingMap, this);
}

void TutorialMapController::LockMap() {
  LockInputMap();
  ApplyAllNodesActivation(false);
  LockInputUI();
}

// With false, the nodes and windows are freed but the map's own input stays disabled until
// UnlockInputMap is called.
void TutorialMapController::UnlockMap(bool unlockInputMap) {
  ApplyAllNodesActivation(true);
  if (unlockInputMap) UnlockInputMap();
  UnlockInputUI();
}

void TutorialMapController::LockInputMap() {
  if (lockedMap) return;
  // Remembers which map was disabled, so that UnlockInputMap enables that one even if another map
  // is current by then. Without a map this stays null, and the next call tries again.
  lockedMap = MapController::Current();
  if (lockedMap) lockedMap->DisableInput(this);
}

void TutorialMapController::UnlockInputMap() {
  if (const Ref<MapController> map = std::exchange(lockedMap, nullptr)) map->EnableInput(this);
}

void TutorialMapController::LockInputUI() {
  if (std::exchange(eventSystemLocked, true)) return;
  BlackBoard::Instance()->LockEventSystem();
  noBackKey = Hold(InputManager::backKey, this);
}

void TutorialMapController::UnlockInputUI() {
  noBackKey.Release();
  // The flag is cleared before the BlackBoard is checked, so one lock leads to at most one unlock,
  // even if the BlackBoard is already gone.
  if (std::exchange(eventSystemLocked, false) && BlackBoard::IsInstanceValid())
    BlackBoard::Instance()->UnlockEventSystem();
}

void TutorialMapController::ApplyAllNodesActivation(bool activation) {
  const int count = MapController::Current() ? MapController::Current()->pathDrawer->GetLevelsCount() : 0;
  for (int index = 0; index < count; ++index) ApplyNodeActivation(index, activation);
}

void TutorialMapController::ApplyNodeActivation(int levelNodeIndex, bool activation) {
  const MapController* map = MapController::Current();
  AbstractLevelButton* node = map ? map->pathDrawer->GetBaseFromLevelIndex(levelNodeIndex) : nullptr;
  if (node) activation ? node->Enable() : node->Disable();
}

void TutorialMapController::LockCamera() {
  isCameraLocked = true;
  if (MapController::Current()) MapController::Current()->moveCameraBehaviour->isEnable = false;
}

void TutorialMapController::UnlockCamera() {
  isCameraLocked = false;
  if (MapController::Current()) MapController::Current()->moveCameraBehaviour->isEnable = true;
}

// Takes an index from 0 but logs the level's number, so index 4 is reported as node 5. For a
// missing node the event is raised inside this call, so listeners must subscribe before calling.
void TutorialMapController::GoToNode(int nodeLevelIndex, float time) {
  const MapController* map = MapController::Current();
  if (!map || !map->pathDrawer->GetBaseFromLevelIndex(nodeLevelIndex)) {
    LogError("A tutorial leads to the missing map node {}", nodeLevelIndex + 1);
    return OnCameraMovementEnded();
  }
  // Set before the move starts, so that a move which ends at once is still recognised.
  isGoingToNode = true;
  map->moveCameraBehaviour->StartAutoMove(nodeLevelIndex, time, false);
}

void TutorialMapController::HandleOnAutoMovingEnded(bool) {
  // The camera also raises this event for moves that no tutorial started, and the flag filters
  // those out. An interrupted move counts as ended too.
  if (std::exchange(isGoingToNode, false)) OnCameraMovementEnded();
}

// ---- Map flow ----

void TutorialMapController::HandleOnMapFlowPreChecks(MapController& map) {
  // Drops launchers left from an earlier flow. RegisterMapLauncher inserts the step only while the
  // list is empty, so a leftover would keep the step out of this flow.
  mapLaunchers.clear();
  OnActivateMapTutorial();
  if (mapLaunchers.empty()) return;
  // The tutorial may skip the steps that enable the player's input, so run them at the end of the flow.
  map.flowManager->OnFlowCompleted.Subscribe(&map, [&map] {
    // If the lock is already off, the flow has enabled the input itself and the two steps need not
    // run again.
    if (!map.MapFlowInputLock) return;
    map.flowManager->Object().FindInTree<EnableCounterButtonsInteractable>()->Action();
    map.flowManager->Object().FindInTree<SetInputsEnable>()->Action();
  });
}

// Only the first launcher's action types shape the flow. Later launchers join the list and are
// thrown from the same step, whatever types they pass.
void TutorialMapController::RegisterMapLauncher(AbstractMapTutorialLauncher& mapLauncher,
                                                FlowActionType initActionType, FlowActionType endActionType) {
  const MapController* map = MapController::Current();
  if (mapLaunchers.empty() && map && map->tutorialActionPrefab) {
    // Don't return to the step before the tutorial, because that would create an endless loop.
    FlowAction::Class next = endActionType == initActionType ? nullptr : GetActionType(endActionType);
    // With no usable end type, the new step takes over the successor that the initial step has
    // now. It is read before InsertAction changes the flow.
    for (const FlowAction* step : map->flowManager->Object().FindAllInTree<FlowAction>())
      if (!next && &step->Info() == GetActionType(initActionType)) next = step->ActionWhenConditionNotMet;
    map->flowManager->InsertAction(*map->tutorialActionPrefab, GetActionType(initActionType),
                                   FlowActionConfiguration{next, next}, true, true);
  }
  // A launcher that registers twice is listed once, so it is thrown once.
  if (!std::ranges::count(mapLaunchers, Ref<AbstractMapTutorialLauncher>(mapLauncher)))
    mapLaunchers.push_back(mapLauncher);
}

void TutorialMapController::UnregisterMapLauncher(AbstractMapTutorialLauncher& mapLauncher) {
  std::erase(mapLaunchers, Ref<AbstractMapTutorialLauncher>(mapLauncher));
}

void TutorialMapController::ExecuteMapTutorials() {
  KeepPlayerOnMap();
  // The list is emptied before the first launcher runs, so a launcher that registers or
  // unregisters meanwhile can't disturb this loop.
  for (const Ref<AbstractMapTutorialLauncher>& launcher : std::exchange(mapLaunchers, {}))
    if (launcher) launcher->ThrowLauncher();
}

}  // namespace qv
