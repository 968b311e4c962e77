/*
 * Adds the classes of the hub, the map flow and the planet maps to the global registries.
 * RegisterMap is the single entry point: it fills in the hub and flow groups itself and leaves the
 * planets to RegisterPlanetMaps. The registries are shared by the whole program, so these
 * functions keep no state of their own.
 */
#include "map/RegisterMap.h"

#include "map/flow/ControlSteps.h"
#include "map/flow/FlowManager.h"
#include "map/flow/MissionSteps.h"
#include "map/flow/NewsSteps.h"
#include "map/flow/NodeSteps.h"
#include "map/gates/GatesController.h"
#include "map/hub/Brivo.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/CalmHubPace.h"
#include "map/hub/ChapterDownload.h"
#include "map/hub/Globe.h"
#include "map/hub/PathInfo.h"
#include "map/hub/TableHologram.h"
#include "map/planet/RegisterPlanetMaps.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

namespace {

void RegisterHub() {
  // All returns the shared registry. It has to be held by reference, so that the additions reach
  // that registry and not a copy.
  auto& components = ClassRegistry<Component>::All();
  components.Add<BrivoBayFSM>().Add<BrivoMemory>().Add<Brivo>().Add<PathInfo>();
  components.Add<TableHologram>().Add<Globe>().Add<CalmHubPace>();
  components.Add<ChapterDownload>().Add<GatesController>();
}

void RegisterFlow() {
  // The flow's data is a Resource, not a Component, so it goes into a registry of its own.
  ClassRegistry<Resource>::All().Add<FlowManagerData>();
  auto& components = ClassRegistry<Component>::All();
  components.Add<FlowManager>();

  components.Add<SetCameraInNode>().Add<SetCameraMaxDistance>().Add<SetInputsEnable>().Add<EndPoint>();
  components.Add<DisableCounterButtonsInteractable>().Add<EnableCounterButtonsInteractable>();

  components.Add<UpdateLastPlayedLevelButton>().Add<UnlockNextLevelButton>();
  components.Add<AnimatePathDrawer>().Add<NotificateNextGateCanBeUnlocked>().Add<MapAnimation>();

  components.Add<ShowRewards>().Add<ShowTutorial>().Add<ShowRate>().Add<ShowNextLevelInfo>();
  components.Add<ShowMapPromotionInterstitial>().Add<ShowMapPromotionButton>();
  components.Add<ShowMissions>().Add<ShowMissionsButton>();
  components.Add<ShowComingSoon>().Add<ShowNextPlanet>();

  // Not used by the game yet.
  components.Add<FlowManagerController>().Add<InitNodes>();
}

}  // namespace

void RegisterMap() {
  RegisterHub();
  RegisterFlow();
  RegisterPlanetMaps();
}

}  // namespace qv
