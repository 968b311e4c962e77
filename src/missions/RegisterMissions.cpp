/*
 * Adds the missions' data controller and manager to the registry of component classes.
 */
#include "missions/RegisterMissions.h"

#include "missions/MissionsManager.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterMissions() {
  ClassRegistry<Component>::All().Add<MissionsDataController>().Add<MissionsManager>();
}

}  // namespace qv
