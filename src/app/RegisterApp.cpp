/*
 * Adds the root object's class and the components for updates, scenes, device, cloud and atlases
 * to one shared component registry. Content can refer to them by name only after this has run, so
 * the call has to come before such content is read.
 */
#include "app/RegisterApp.h"

#include "app/QVManager.h"
#include "app/atlases/AtlasLoader.h"
#include "app/cloud/AchievementController.h"
#include "app/cloud/CloudManager.h"
#include "app/cloud/GPGSScreenshotsUtil.h"
#include "app/cloud/QVGPGS.h"
#include "app/device/AndroidPermissions.h"
#include "app/device/InternetChecker.h"
#include "app/device/SaveRetry.h"
#include "app/scenes/EventsController.h"
#include "app/scenes/KeptAtlases.h"
#include "app/scenes/LoadingScreen.h"
#include "app/scenes/SceneManager.h"
#include "app/updates/BundlesController.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/PelmarResourcesController.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterApp() {
  // Add takes the class as a template argument, so a new component needs both its header above and
  // an entry here. One header can supply several entries: AtlasLoader.h declares the five atlas
  // classes at the end of this chain.
  ClassRegistry<Component>::All()
      .Add<QVManager>()
      .Add<ExternalDataController>()
      .Add<BundlesController>()
      .Add<PelmarResourcesController>()
      .Add<SceneManager>()
      .Add<LoadingScreen>()
      .Add<AlphaMask>()
      .Add<KeptAtlases>()
      .Add<EventsController>()
      .Add<AndroidPermissions>()
      .Add<SaveRetry>()
      .Add<InternetChecker>()
      .Add<CloudManager>()
      .Add<QVGPGS>()
      .Add<GPGSScreenshotsUtil>()
      .Add<AchievementController>()
      .Add<AtlasLoader>()
      .Add<CustomAtlasGameLoader>()
      .Add<PortraitAtlasLoader>()
      .Add<ShopAtlasLoader>()
      .Add<CustomAtlasShopLoader>();

  // The game does not use this component yet.
  ClassRegistry<Component>::All().Add<TriggerOnLoadedScreen>();
}

}  // namespace qv
