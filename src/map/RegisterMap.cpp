#include "map/RegisterMap.h"

#include "map/flow/FlowManager.h"
#include "map/hub/Brivo.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/ChapterDownload.h"
#include "map/hub/Globe.h"
#include "map/hub/PathInfo.h"
#include "map/hub/TableHologram.h"
#include "map/planet/RegisterPlanetMaps.h"
#include "platform/describe/Family.h"

namespace qv {

namespace {

void RegisterHub() {
  auto& components = Family<Component>::All();
  components.Add<BrivoBayFSM>().Add<BrivoMemory>().Add<Brivo>().Add<PathInfo>();
  components.Add<TableHologram>().Add<Globe>().Add<ChapterDownload>();
}

void RegisterFlow() {
  Family<Resource>::All().Add<FlowManagerData>();
  auto& components = Family<Component>::All();
  components.Add<FlowManager>().Add<FlowManagerController>();
}

}  // namespace

void RegisterMap() {
  RegisterHub();
  RegisterFlow();
  RegisterPlanetMaps();
}

}  // namespace qv
