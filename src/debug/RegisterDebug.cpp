/*
 * Adds the developer tools' components to the registry and then lets the test bench register its
 * own, which has to happen before content that names these classes is instantiated.
 */
#include "debug/RegisterDebug.h"

#include "debug/DeveloperTools.h"
#include "debug/automatic/QVAutoMatcherTester.h"
#include "debug/bench/TestBench.h"
#include "debug/cheats/CheatController.h"
#include "debug/cheats/GameCheatsController.h"
#include "debug/console/DebugScreen.h"
#include "debug/playtest/GameplayTracker.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterDebug() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<DeveloperTools>().Add<DebugScreen>().Add<CheatController>().Add<GameCheatsController>();
  components.Add<QVAutoMatcherTester>().Add<GameplayTracker>();
  RegisterBench();
}

}  // namespace qv
