#include "screens/RegisterScreens.h"

#include "platform/describe/Family.h"
#include "screens/level/LevelScreen.h"

namespace qv {

void RegisterScreens() { Family<Component>::All().Add<LevelScreen>(); }

}  // namespace qv
