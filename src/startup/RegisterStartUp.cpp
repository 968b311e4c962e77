/*
 * Adds the components of the start-up, splash and menu scenes to the shared registry of Component
 * classes. ShortCut isn't among them, because ShortCut::Make adds it to an object in code.
 */
#include "startup/RegisterStartUp.h"

#include "platform/describe/ClassRegistry.h"
#include "startup/LocalNotificationsManager.h"
#include "startup/StartUp.h"
#include "startup/scenes/LaunchSplash.h"
#include "startup/scenes/MenuScenes.h"
#include "startup/scenes/SplashesLauncher.h"

namespace qv {

void RegisterStartUp() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<StartUp>().Add<LocalNotificationsManager>().Add<SplashesLauncher>();
  components.Add<AgeGateFSM>().Add<MainFSM>().Add<EventSceneManager>();

  // Not used by the game yet.
  components.Add<LaunchSplash>();
}

}  // namespace qv
