/*
 * Tutorial steps that act on the map: they lock it, move its camera, refresh its missions and open
 * level information. BuiltPath tells the steps that need the level nodes whether these exist.
 * LockMapTutorialItem and GoToNodeMapTutorialItem wait for the nodes under a timeout, while the
 * steps that open level information check once. Level and node numbers in the fields count from 1
 * and are reduced by 1 where an index is needed.
 */
#include "tutorials/map/MapItems.h"

#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "tutorials/map/TutorialMapController.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Returns the path of the current map, or null if its nodes have not been created yet.
PathDrawer* BuiltPath() {
  // A map can exist before its path has any levels, so both are checked.
  const MapController* map = MapController::Current();
  return map && map->pathDrawer->GetLevelsCount() > 0 ? map->pathDrawer.Get() : nullptr;
}

}  // namespace

void WaitTimeTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("WaitTimeTutorialItem");
  is.Field("waitTime", &WaitTimeTutorialItem::waitTime);
}

Routine WaitTimeTutorialItem::Wait() {
  TutorialMapController::Instance()->LockMap();
  co_await Seconds(waitTime);
  TutorialMapController::Instance()->UnlockMap(false);
}

void LockMapTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("LockMapTutorialItem");
}

// The lock outlasts this step, so a later step has to release it, as WaitTimeTutorialItem and
// GoToNodeMapTutorialItem do when they end.
Routine LockMapTutorialItem::Lock() {
  // Has to start before the loop, which would otherwise wait forever if no map appears.
  StartTimeout("timed out waiting for the map");
  while (!BuiltPath()) co_await NextFrame();
  TutorialMapController::Instance()->LockMap();
}

void GoToNodeMapTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("GoToNodeMapTutorialItem");
  is.Field("nodeNum", &GoToNodeMapTutorialItem::nodeNum);
  is.Field("time", &GoToNodeMapTutorialItem::time);
}

Routine GoToNodeMapTutorialItem::Go() {
  StartTimeout("timed out moving the camera", time);
  while (!BuiltPath()) co_await NextFrame();
  TutorialMapController& map = *TutorialMapController::Instance();
  map.LockMap();
  // Unlike the lock, this flag isn't reset when the step ends.
  MapController::Current()->lockAutoMove = true;
  bool hasArrived = false;
  Owner listener;
  // Subscribes before the movement starts. If the camera is already at the node and the event
  // comes during GoToNode, it would otherwise be missed.
  map.OnCameraMovementEnded.Subscribe(&listener, [&] { hasArrived = true; });
  map.GoToNode(nodeNum - 1, time);
  while (!hasArrived) co_await NextFrame();
  map.UnlockMap(true);
}

void UpdateMapMissionsStatusTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("UpdateMapMissionsStatusTutorialItem");
}

void UpdateMapMissionsStatusTutorialItem::Begin() {
  // The missions are checked before the window is refreshed, so that it shows their new state.
  // Either of the two may be absent.
  if (MissionsManager::Current()) MissionsManager::Current()->OnMapFlowPreChecks();
  if (BrivoBayWindow::Current()) BrivoBayWindow::Current()->UpdateUI();
}

void OpenButtonLevelInfoTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("OpenButtonLevelInfoTutorialItem");
  is.Field("levelNumber", &OpenButtonLevelInfoTutorialItem::levelNumber);
}

void OpenButtonLevelInfoTutorialItem::Begin() {
  // Level 12 is the node with index 11. Without a path or a node the step does nothing.
  AbstractLevelButton* node = BuiltPath() ? BuiltPath()->GetBaseFromLevelIndex(levelNumber - 1) : nullptr;
  if (node) node->OpenButtonLevelInfo();
}

void OpenLevelInfoPopup::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("OpenLevelInfoPopup");
  is.Field("levelNumber", &OpenLevelInfoPopup::levelNumber);
  is.Field("difficulty", &OpenLevelInfoPopup::difficulty);
  is.Field("isFarthestLevel", &OpenLevelInfoPopup::isFarthestLevel);
  is.Field("popup", &OpenLevelInfoPopup::popup);
}

void OpenLevelInfoPopup::Begin() {
  BlackBoard& chosen = *BlackBoard::Instance();
  // BlackBoard describes the level that is being loaded, so it must not be overwritten now.
  if (chosen.isLoadingLevel) return;
  if (!BuiltPath()) return GiveUp("there is no map");
  chosen.chapterName = BuiltPath()->Chapter();
  chosen.levelNumber = levelNumber;
  chosen.levelNumberToStart = BuiltPath()->nodeNumberToStart;
  // Any value other than Expert is stored as Normal.
  chosen.difficulty = difficulty == BlackBoard::Expert ? BlackBoard::Expert : BlackBoard::Normal;
  chosen.wasAlreadyCompleted = false;
  chosen.isFarthestLevel = isFarthestLevel;
  // Uses the chapter name that was set above, so it has to come after it. levelNumber itself stays
  // counted from 1 in BlackBoard, and only this lookup takes the index.
  chosen.SetLevel(
      LevelDataController::GetCoreMemory(GameLevels::Active(), chosen.chapterName, levelNumber - 1));
  // Comes last, so that BlackBoard already describes the chosen level when the popup is requested.
  WindowManager::Instance()->NavigateTo(popup, WindowViewConfiguration::With("", levelNumber, difficulty),
                                        ExecuteIfReady);
}

}  // namespace qv
