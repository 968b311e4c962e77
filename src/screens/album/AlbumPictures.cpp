#include "screens/album/AlbumPictures.h"

#include "core/GameNames.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "platform/base/SmallLetters.h"
#include "platform/content/Resources.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

// The names come from the configuration, so reject any that would lead out of the folder.
const Sprite* FindBuiltIn(const char* atlas, const std::string& name) {
  return Level::IsFileName(name) ? Resources::All().Find<Sprite>(Format("{}/{}", atlas, name)) : nullptr;
}

}  // namespace

AlbumPictures::AlbumPictures(const std::string& chapter)
    : bundle(GameNames::BUNDLE_PREFIX + SmallLetters(chapter)),
      isExcluded(DataConf::inPlay.assetBundles.IsAtlasExcluded(bundle)) {}

bool AlbumPictures::IsAtHand() const {
  return isExcluded || AssetBundleDownloadManager::IsDownloaded(bundle);
}

void AlbumPictures::Find(Component& asker, const std::string& name,
                         std::function<void(const Sprite*)> tell) const {
  if (isExcluded)
    tell(FindBuiltIn("album", name));
  else
    BundleAssets::GetAssetFromBundleAsync<Sprite>(asker, bundle, name, tell);
}

void AlbumPictures::Load(Component& asker, const std::string& name, Take take) const {
  Find(asker, name, [take](const Sprite* found) {
    if (found) take(*found);
  });
}

void AlbumPictures::LoadCharacter(Component& asker, const std::string& characterKey, Take take) const {
  const auto* character = DataConf::inPlay.missionConf.GetPoolCharacterMissionFromCharacterKey(characterKey);
  const Sprite* portrait = character ? FindBuiltIn("portraits", character->mapIcon) : nullptr;
  if (portrait) take(*portrait);
  const std::string name = GameNames::CHARACTER_PREFIX + characterKey;
  Find(asker, name, [take, name, isLacking = !portrait && !isExcluded](const Sprite* found) {
    if (found)
      take(*found);
    else if (isLacking)
      LogError("No se ha podido cargar el portrait de {}", name);
  });
}

}  // namespace qv
