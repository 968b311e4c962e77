#include "map/hub/CalmHubPace.h"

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
  return hub && windows && windows->IsReady() && !windows->CurrentPopup() &&
         (hub->IsFsmInBrivoBayState() || (map && map->TakesTaps()));
}

}  // namespace qv
