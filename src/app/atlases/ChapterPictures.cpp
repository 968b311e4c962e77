// The part of QVManager that loads the images of the current planet.

#include "app/QVManager.h"
#include "app/atlases/AtlasLoader.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "platform/base/ToLower.h"
#include "platform/draw/Sprite.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

// Null stands for "no bundle" and selects the built-in template. If there is no loader component,
// the result is an empty set, so assigning it clears the previous planet's sprites.
SpriteSet CustomSpritesOf(const Template* carrier) {
  if (!carrier)
    carrier = Resources::All().Find<Template>(std::string("templates/") + GameNames::CUSTOM_ATLAS_NAME);
  const auto* loader = carrier ? carrier->Root().Find<CustomAtlasGameLoader>() : nullptr;
  return loader ? loader->sprite : SpriteSet();
}

const Sprite* BuiltInLoadingSprite(const std::string& name) {
  return Resources::All().Find<Sprite>("loading/" + name);
}

// Whether this is the chapter with the opening level, which has no images of its own.
bool IsOpeningChapter(const std::string& chapter) {
  return ToLower(chapter) == ToLower(GameNames::DRENNOSLEVEL0_MAP);
}

}  // namespace

void QVManager::LoadAtlas() {
  // Has to run before UpdateAtlas, which uses atlasLoader without checking it.
  atlasLoader = GetWorld().Instantiate(AtlasLoader::Active(), &Object());
  atlasLoader->customSprites = CustomSpritesOf(nullptr);
}

void QVManager::UpdateAtlas() {
  const std::string chapter = memoryCard->user.GetCurrentMap();
  // Leaves the current sprites and bundle name as they are.
  if (IsOpeningChapter(chapter)) return;
  const std::string bundle = CUSTOM_ATLAS_BUNDLE_KEY + ToLower(chapter);
  const bool isBuiltIn = Configuration().assetBundles.IsAtlasExcluded(bundle);
  const bool isDownloaded = !isBuiltIn && AssetBundleDownloadManager::IsDownloaded(bundle);
  // The name is kept for built-in and downloaded bundles, but only a downloaded one is opened
  // below. A built-in bundle and a missing one both take their sprites from the built-in template.
  currentBundleCustomAtlas = isBuiltIn || isDownloaded ? bundle : "";
  if (!isDownloaded) {
    atlasLoader->customSprites = CustomSpritesOf(nullptr);
    return;
  }
  BundleAssets::GetAssetFromBundleAsync<Template>(this, bundle, CUSTOM_ATLAS_NAME, [=, this](auto* carrier) {
    // The player may have moved on while the bundle was loading. If planet A's bundle arrives
    // after B was selected, the names differ and A's sprites are dropped. Until the callback runs,
    // the previous sprites stay in use.
    if (currentBundleCustomAtlas == bundle) atlasLoader->customSprites = CustomSpritesOf(carrier);
  });
}

void QVManager::UpdateLoadingImageBackgroud(bool forceGeneric) {
  // Sets the three fields together so that they describe the same image. A null sprite switches
  // all of them to the generic one, whatever name and bundle were passed.
  const auto show = [this](const Sprite* sprite, const std::string& name, const std::string& bundle) {
    loadingSprite = sprite ? sprite : BuiltInLoadingSprite(LOADING_DEFAULT_IMAGE);
    currentLoadingSpriteName = sprite ? name : LOADING_DEFAULT_IMAGE;
    currentBundleLoadingSprite = sprite ? bundle : LOADING_DEFAULT_BUNDLE;
  };
  if (forceGeneric) return show(nullptr, "", "");
  const std::string chapter = memoryCard->user.GetCurrentMap();
  const std::string name = chapter + LOADING_IMAGE_MAP_POSTFIX;
  // Skips loading an image that is already selected. After a fallback the stored name is the
  // generic one, so the next call searches again and can find a bundle that has arrived since.
  if (IsOpeningChapter(chapter) || name == currentLoadingSpriteName) return;
  const std::string bundle = LOADING_IMAGE_BUNDLE_KEY + ToLower(chapter);
  const bool isBuiltIn = Configuration().assetBundles.IsAtlasExcluded(bundle);
  // Loads synchronously, so the fields are set when the function returns. The image name keeps the
  // chapter's case, while the bundle name is in lower case.
  show(isBuiltIn ? BuiltInLoadingSprite(name) : BundleAssets::GetAssetFromBundleSync<Sprite>(bundle, name),
       name, bundle);
}

}  // namespace qv
