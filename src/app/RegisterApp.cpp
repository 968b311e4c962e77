#include "app/RegisterApp.h"

#include "app/QVManager.h"
#include "app/atlases/AtlasLoader.h"
#include "app/device/InternetChecker.h"
#include "app/updates/BundlesController.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/PelmarResourcesController.h"
#include "platform/describe/Family.h"

namespace qv {

void RegisterApp() {
  Family<Component>::All()
      .Add<QVManager>()
      .Add<ExternalDataController>()
      .Add<BundlesController>()
      .Add<PelmarResourcesController>()
      .Add<InternetChecker>()
      .Add<AtlasLoader>()
      .Add<CustomAtlasGameLoader>()
      .Add<PortraitAtlasLoader>()
      .Add<ShopAtlasLoader>()
      .Add<CustomAtlasShopLoader>();
}

}  // namespace qv
