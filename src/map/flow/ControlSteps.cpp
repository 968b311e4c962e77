/*
 * Positions the camera and switches the player's input during the map's flow. Each step here
 * changes the map or the hub's window directly and calls ActionCompleted last, so the flow
 * continues with the change already made.
 */
#include "map/flow/ControlSteps.h"

#include "map/camera/MovePathCameraBehaviour.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/IHubWindow.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"

namespace qv {

void SetCameraInNode::Describe(ClassDescription& is) { is.Named("SetCameraInNode"); }

void SetCameraInNode::Action() {
  BrivoBayFSM* hub = BrivoBayFSM::Current();
  int level = NextLevel().index;
  // The exchange clears the flag as it reads it, so a locked node is used for one positioning
  // only. With lockNode 7 the camera goes to index 6.
  if (hub && std::exchange(hub->islockNode, false))
    level = hub->lockNode - 1;
  else if (Map().cameFromGameBlackBoardCached)
    level = std::max(PlayedLevel() - 1, 0);
  Map().moveCameraBehaviour->SetCameraAtLevel(level);
  ActionCompleted();
}

void SetCameraMaxDistance::Describe(ClassDescription& is) { is.Named("SetCameraMaxDistance"); }

void SetCameraMaxDistance::Action() {
  const PathDrawer& path = *Map().pathDrawer;
  // If the next gate is 20 and level 25 is unlocked, the limit is the last level. If the gate is
  // 30, the limit is 30.
  const int gate = path.NextHeroicLevel();
  // Let the player move along the whole path if the last gate is open.
  Map().moveCameraBehaviour->SetMaxDistance(gate < path.MaxUnlockedLevel() ? path.LastLevel() : gate);
  ActionCompleted();
}

void DisableCounterButtonsInteractable::Describe(ClassDescription& is) {
  is.Named("DisableCounterButtonsInteractable");
}

// Also inherited by EnableCounterButtonsInteractable. Without a hub window both steps are skipped,
// which is why their actions use Find without checking for null.
bool DisableCounterButtonsInteractable::CheckCondition() { return IHubWindow::Find() != nullptr; }

void DisableCounterButtonsInteractable::Action() {
  IHubWindow::Find()->InteractableTopPanelButtons(false);
  Map().MapFlowInputLock = true;
  ActionCompleted();
}

void EnableCounterButtonsInteractable::Describe(ClassDescription& is) {
  is.Named("EnableCounterButtonsInteractable");
}

void EnableCounterButtonsInteractable::Action() {
  IHubWindow::Find()->InteractableTopPanelButtons(true);
  IHubWindow::Find()->EnableTopButtons(this);  // the departure of the ship disables them
  Map().MapFlowInputLock = false;
  ActionCompleted();
}

void SetInputsEnable::Describe(ClassDescription& is) { is.Named("SetInputsEnable"); }

void SetInputsEnable::Action() {
  // Removes the lock whichever step added it, whereas ReleaseLocks does so only for the step that
  // called LockInput.
  InputManager::Instance()->RemoveLockContext(InputManagerLockContext::MapFlowAction);
  Map().EnableInput(this);
  ActionCompleted();
}

void EndPoint::Describe(ClassDescription& is) { is.Named("EndPoint"); }

}  // namespace qv
