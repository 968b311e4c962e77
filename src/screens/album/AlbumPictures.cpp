/*
 * Looks up a chapter's pictures, either among the built-in resources or in the chapter's asset
 * bundle. The constructor derives the bundle's name and asks the configuration whether it is
 * excluded, and Find uses that answer to choose the source. Load and LoadCharacter both go through
 * Find and hold back its null result, so `take` only ever receives a real picture.
 */
#include "screens/album/AlbumPictures.h"

#include "core/GameNames.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "platform/base/ToLower.h"
#include "platform/content/Resources.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

// Returns null for names that would lead out of the folder, because the names come from the configuration.
const Sprite* FindBuiltIn(const char* atlas, const std::string& name) {
  return Level::IsFileName(name) ? Resources::All().Find<Sprite>(Format("{}/{}", atlas, name)) : nullptr;
}

}  // namespace

// The initialiser of isExcluded reads bundle, so bundle has to stay declared before isExcluded in
// the class.
AlbumPictures::AlbumPictures(const std::string& chapter)
    : bundle(GameNames::BUNDLE_PREFIX + ToLower(chapter)),
      isExcluded(DataConf::active.assetBundles.IsAtlasExcluded(bundle)) {}

bool AlbumPictures::IsAvailable() const {
  // Built-in pictures need no download, so the bundle is only checked if the chapter isn't
  // excluded.
  return isExcluded || AssetBundleDownloadManager::IsDownloaded(bundle);
}

void AlbumPictures::Find(Component& caller, const std::string& name,
                         std::function<void(const Sprite*)> tell) const {
  // With built-in pictures, `tell` runs before Find returns. Callers must therefore have
  // everything that `tell` uses ready before the call.
  if (isExcluded)
    tell(FindBuiltIn("album", name));
  else
    BundleAssets::GetAssetFromBundleAsync<Sprite>(caller, bundle, name, tell);
}

void AlbumPictures::Load(Component& caller, const std::string& name, Take take) const {
  Find(caller, name, [take](const Sprite* found) {
    if (found) take(*found);
  });
}

// May call `take` twice, first with the built-in portrait and then with the album picture, so
// `take` has to replace what it showed before.
void AlbumPictures::LoadCharacter(Component& caller, const std::string& characterKey, Take take) const {
  const auto* character = DataConf::active.missionConf.GetPoolCharacterMissionFromCharacterKey(characterKey);
  // A character that isn't in the configuration is treated like one without a portrait, and the
  // album picture is still looked for.
  const Sprite* portrait = character ? FindBuiltIn("portraits", character->mapIcon) : nullptr;
  if (portrait) take(*portrait);
  const std::string name = GameNames::CHARACTER_PREFIX + characterKey;
  // A missing album picture is logged only if no portrait was shown and the chapter uses a bundle.
  // With a portrait already on show, or with built-in pictures, the failure stays silent.
  Find(caller, name, [take, name, isLacking = !portrait && !isExcluded](const Sprite* found) {
    if (found)
      take(*found);
    else if (isLacking)
      LogError("No se ha podido cargar el portrait de {}", name);
  });
}

}  // namespace qv
