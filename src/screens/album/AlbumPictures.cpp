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

// Names come from the configuration, and must not lead out of the folder.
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

void AlbumPictures::Load(Component& asker, const std::string& name, Take take) const {
  const auto handOver = [take](const Sprite* found) {
    if (found) take(*found);
  };
  if (isExcluded)
    handOver(FindBuiltIn("album", name));
  else
    BundleAssets::GetAssetFromBundleAsync<Sprite>(asker, bundle, name, handOver);
}

void AlbumPictures::LoadCharacter(Component& asker, const std::string& characterKey, Take take) const {
  if (const auto* character =
          DataConf::inPlay.missionConf.GetPoolCharacterMissionFromCharacterKey(characterKey))
    if (const Sprite* portrait = FindBuiltIn("portraits", character->mapIcon)) take(*portrait);
  Load(asker, GameNames::CHARACTER_PREFIX + characterKey, take);
}

}  // namespace qv
