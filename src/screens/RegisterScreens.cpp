/*
 * Calls the registration functions of the screen groups one after another, so that callers need a
 * single entry point. A new group has to be added to this list.
 */
#include "screens/RegisterScreens.h"

#include "screens/dialogs/RegisterDialogs.h"
#include "screens/home/RegisterHome.h"
#include "screens/hub/RegisterHubScreens.h"
#include "screens/level/RegisterLevelScreens.h"
#include "screens/missions/RegisterMissionScreens.h"
#include "screens/rewards/RegisterRewards.h"
#include "screens/store/RegisterStore.h"

namespace qv {

void RegisterScreens() {
  RegisterDialogs();
  RegisterHubScreens();
  RegisterRewards();
  RegisterMissionScreens();
  RegisterHome();
  RegisterStore();
  RegisterLevelScreens();
}

}  // namespace qv
