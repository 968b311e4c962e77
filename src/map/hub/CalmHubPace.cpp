#include "map/hub/CalmHubPace.h"

#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/screen/FramePace.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void CalmHubPace::Describe(ClassDescription& is) { is.Named("CalmHubPace"); }

void CalmHubPace::EachFrame() {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  const MapController* map = MapController::Current();
  const WindowManager* windows = WindowManager::Current();
  const bool isWaiting = hub && windows && windows->IsReady() && !windows->CurrentPopup() &&
                         (hub->IsFsmInBrivoBayState() || (map && map->TakesTaps()));
  if (isWaiting != calm.IsHolding()) calm = isWaiting ? Hold(GetWorld().Get<FramePace>().calm, this) : Hold();
}

}  // namespace qv
