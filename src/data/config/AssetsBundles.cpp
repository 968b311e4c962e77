/*
 * Answers which assets are shipped with the game and decides which bundles to ask for. Nothing is
 * downloaded here: missing or wanted bundles are announced through the two static events, and
 * Preferences tells which bundles are already stored. The planets whose bundles are complete are
 * remembered in chaptersDownloaded, which is not described and so is neither read from nor written
 * to the configuration.
 */
#include "data/config/AssetsBundles.h"

#include <algorithm>

#include "core/collections/ListExtensions.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"

namespace qv {

void BundleDataJson::Describe(ClassDescription& is) {
  is.Field("name", &BundleDataJson::name);
  is.Field("size", &BundleDataJson::size);
}

void AudioAssetData::Describe(ClassDescription& is) {
  is.Field("assetName", &AudioAssetData::assetName);
  is.Field("assetPath", &AudioAssetData::assetPath);
  is.Field("channel", &AudioAssetData::channel);
  is.Field("isExcluded", &AudioAssetData::isExcluded);
  is.Field("isEssential", &AudioAssetData::isEssential);
}

void BundlesPerPlanet::Describe(ClassDescription& is) {
  is.Field("name", &BundlesPerPlanet::name);
  is.Field("chapterToUnlock", &BundlesPerPlanet::chapterToUnlock);
  is.Field("levelNumberToUnlock", &BundlesPerPlanet::levelNumberToUnlock);
  is.Field("bundlesNeeded", &BundlesPerPlanet::bundlesNeeded);
}

void AssetsBundles::Describe(ClassDescription& is) {
  is.Field("bundlesToDownload", &AssetsBundles::bundlesToDownload);
  is.Field("charactersExcludedFromBundles", &AssetsBundles::charactersExcludedFromBundles);
  // This key and the ones for effects, tutorials, layouts and rewards begin with a capital letter,
  // unlike the members. They have to match the data exactly.
  is.Field("AtlasExcludedFromBundles", &AssetsBundles::atlasExcludedFromBundles);
  is.Field("SFXBundles", &AssetsBundles::sfxBundles);
  is.Field("TutorialsExcludedFromBundles", &AssetsBundles::tutorialsExcludedFromBundles);
  is.Field("LayoutsExcludedFromBundles", &AssetsBundles::layoutsExcludedFromBundles);
  is.Field("RewardsExcludedFromBundles", &AssetsBundles::rewardsExcludedFromBundles);
  is.Field("prefabsExcludedFromBundles", &AssetsBundles::prefabsExcludedFromBundles);
  is.Field("bundlesPerPlanets", &AssetsBundles::bundlesPerPlanets);
}

const EnumNames& NamesOf(SonaruChannels) {
  // The names are in the same order as the enumerators, so a new channel must be added at the same
  // position in both.
  static const EnumNames names{"SFX", "Music", "VO"};
  return names;
}

namespace {

bool Lists(const std::vector<std::string>& excluded, const std::string& bundle) {
  // Only the requested name is converted to lower case. An entry with a capital letter in the list
  // could therefore never match.
  return std::ranges::count(excluded, ToLower(bundle)) > 0;
}

}  // namespace

bool AssetsBundles::IsCharacterExcluded(const std::string& bundle) const {
  return Lists(charactersExcludedFromBundles, bundle);
}
bool AssetsBundles::IsAtlasExcluded(const std::string& bundle) const {
  // An empty name is logged, but the lookup still runs and decides the result.
  if (bundle.empty()) LogError("[AssetBundles] Bundle is null");
  return Lists(atlasExcludedFromBundles, bundle);
}
bool AssetsBundles::IsTutorialExcluded(const std::string& bundle) const {
  return Lists(tutorialsExcludedFromBundles, bundle);
}
bool AssetsBundles::IsLayoutExcluded(const std::string& bundle) const {
  return Lists(layoutsExcludedFromBundles, bundle);
}
bool AssetsBundles::IsPrefabsExcluded(const std::string& bundle) const {
  return Lists(prefabsExcludedFromBundles, bundle);
}
bool AssetsBundles::IsRewardExcluded(const std::string& bundle) const {
  return Lists(rewardsExcludedFromBundles, bundle);
}

std::vector<std::string> AssetsBundles::GetBundlesToDownload() const {
  std::vector<std::string> names;
  for (const BundleDataJson& bundle : bundlesToDownload) names.push_back(bundle.name);
  return names;
}

long long AssetsBundles::GetSizeOfABundle(const std::string& bundle) const {
  const BundleDataJson* entry = FirstWith(bundlesToDownload, &BundleDataJson::name, bundle);
  // An unknown bundle counts as 0 megabytes, which callers can't tell from an entry whose size is
  // 0.
  return entry ? entry->size : 0;
}

const BundlesPerPlanet* AssetsBundles::GetBundlesPerChapter(const std::string& chapter) const {
  // The argument is compared with the planet's own name, not with chapterToUnlock, which names the
  // planet that has to be played first.
  return FirstWith(bundlesPerPlanets, &BundlesPerPlanet::name, chapter);
}

bool AssetsBundles::IsChapterLoaded(const std::string& chapter) const {
  return std::ranges::count(chaptersDownloaded, chapter) > 0;
}

void AssetsBundles::AddChapterLoaded(const std::string& chapter) {
  // The check keeps each planet in the list at most once, however often its bundles are verified.
  if (!IsChapterLoaded(chapter)) chaptersDownloaded.push_back(chapter);
}

bool AssetsBundles::NeedDownloadPlanetAssets(const std::string& chapter,
                                             const std::vector<std::string>& bundlesNeeded) {
  // Without any bundles there is nothing to verify, so the planet is not recorded as loaded
  // either.
  if (bundlesNeeded.empty()) return false;
  for (const std::string& bundle : bundlesNeeded) {
    // Skip bundles that have already been stored. BundleQueue sets a preference with the bundle's name for
    // them.
    if (Preferences::All().GetInt(bundle) != 0) continue;
    // The search stops here, so one call announces at most one bundle. With A stored and B and C
    // missing, only B is announced; C follows in a later call, once B is stored.
    OnBundleMissing(bundle);
    return true;
  }
  // This is reached only when every bundle has a preference other than 0, which is what allows the
  // planet to be marked as loaded.
  AddChapterLoaded(chapter);
  return false;
}

void AssetsBundles::AutoLoadBundles(
    const std::string& currentChapter,
    const std::function<int(const std::string& chapter)>& farthestFinishedLevel) const {
  // Subtracting 1 converts the level number, which starts at 1, into an index. If level 5 unlocks
  // a planet, the farthest finished index must be at least 4. A planet with number 0 is requested
  // even when the function returns -1.
  for (const BundlesPerPlanet& planet : bundlesPerPlanets)
    if (planet.name != currentChapter &&
        farthestFinishedLevel(planet.chapterToUnlock) >= planet.levelNumberToUnlock - 1)
      OnBundlesWanted(planet.bundlesNeeded);
  // The loop skipped the current planet so that its request can come last. It is made without
  // testing the level, and not at all if the planet is unknown.
  if (const BundlesPerPlanet* current = GetBundlesPerChapter(currentChapter))
    OnBundlesWanted(current->bundlesNeeded);
}

}  // namespace qv
