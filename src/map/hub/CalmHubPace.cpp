/*
 * Decides whether the screen is quiet enough for a lower frame rate, by asking the hub, the
 * windows and the map in turn.
 */
#include "map/hub/CalmHubPace.h"

#include "map/camera/MovePathCameraBehaviour.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void CalmHubPace::Describe(ClassDescription& is) { is.Named("CalmHubPace"); }

bool CalmHubPace::IsWaiting() const {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  const MapController* map = MapController::Current();
  const WindowManager* windows = WindowManager::Current();
  if (!hub || !windows || !windows->IsReady() || IsSomethingUnderWay()) return false;
  if (hub->IsFsmInBrivoBayState()) return true;
  // Without a map this is false, which also keeps the next line from using a null map.
  const bool isMapStill = map && map->moveCameraBehaviour->DiffTime() == 0;
  // An open popup is enough, even if the map takes no taps.
  return isMapStill && (windows->CurrentPopup() || map->TakesTaps());
}

}  // namespace qv
