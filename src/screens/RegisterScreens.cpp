#include "screens/RegisterScreens.h"

#include "platform/describe/Family.h"
#include "screens/dialogs/RegisterDialogs.h"
#include "screens/home/RegisterHome.h"
#include "screens/level/LevelScreen.h"

namespace qv {

void RegisterScreens() {
  RegisterDialogs();
  RegisterHome();
  Family<Component>::All().Add<LevelScreen>();
}

}  // namespace qv
