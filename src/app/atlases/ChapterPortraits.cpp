/*
 * Takes the built-in portraits first and then replaces them with those of the chapter's bundle, so
 * lookups already work while the bundle is loading.
 */
#include "app/atlases/ChapterPortraits.h"

#include "app/atlases/AtlasLoader.h"
#include "core/GameNames.h"
#include "core/bundles/BundleAssets.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"

namespace qv {

Routine ChapterPortraits::Load() {
  // Changes nothing if the template or its atlas is missing, so a failed load keeps the built-in
  // portraits. It captures this, so the object has to outlive the routine.
  const std::function<void(const Template*)> take = [this](const Template* carrier) {
    if (const auto* atlas = carrier ? carrier->Root().Find<PortraitAtlasLoader>() : nullptr)
      sprites = atlas->sprites;
  };
  const std::string name = GameNames::PORTRAIT_ATLAS;
  const std::string bundle = GameNames::BUNDLE_ATLAS_PORTRAIT + ToLower(BlackBoard::Instance()->chapterName);
  take(Resources::All().Find<Template>("templates/" + name));
  // Excluded bundles are built in, so there is nothing to wait for.
  if (!DataConf::active.assetBundles.IsAtlasExcluded(bundle))
    co_await BundleAssets::WaitGetAssetFromBundleAsync<Template>(bundle, name, take);
}

const Sprite* ChapterPortraits::Find(std::string_view name) const {
  return sprites.FindInLowerCase(ShopAtlasLoader::ClearName(name));
}

}  // namespace qv
