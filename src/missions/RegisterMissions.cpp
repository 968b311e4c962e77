#include "missions/RegisterMissions.h"

#include "missions/MissionsManager.h"
#include "platform/describe/Family.h"

namespace qv {

void RegisterMissions() { Family<Component>::All().Add<MissionsDataController>().Add<MissionsManager>(); }

}  // namespace qv
