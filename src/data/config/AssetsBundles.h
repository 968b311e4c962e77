#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

struct BundleDataJson {
  static void Describe(ClassDescription& is);
  std::string name;
  long long size = 0;  // in megabytes
};

enum class SonaruChannels { SFX, Music, VO };
const EnumNames& NamesOf(SonaruChannels);

// A sound that is downloaded separately.
struct AudioAssetData {
  static void Describe(ClassDescription& is);
  std::string assetName;
  std::string assetPath;
  SonaruChannels channel = SonaruChannels::SFX;
  bool isExcluded = false;  // included in the game, so there is nothing to download
  bool isEssential = false;
};

// The bundles of a planet. They are downloaded once the player has finished a certain level of another
// planet.
struct BundlesPerPlanet {
  static void Describe(ClassDescription& is);
  std::string name;
  std::string chapterToUnlock;
  int levelNumberToUnlock = 0;  // starts at 1
  std::vector<std::string> bundlesNeeded;
};

// Defines which assets are downloaded as bundles. The "excluded" lists contain assets that are included in
// the game instead. All asset names are in lower case.
class AssetsBundles {
 public:
  static void Describe(ClassDescription& is);
  std::vector<BundleDataJson> bundlesToDownload;
  std::vector<std::string> charactersExcludedFromBundles;
  std::vector<std::string> atlasExcludedFromBundles;
  std::vector<AudioAssetData> sfxBundles;
  std::vector<std::string> tutorialsExcludedFromBundles;
  std::vector<std::string> layoutsExcludedFromBundles;
  std::vector<std::string> rewardsExcludedFromBundles;
  std::vector<std::string> prefabsExcludedFromBundles;
  std::vector<BundlesPerPlanet> bundlesPerPlanets;

  bool IsCharacterExcluded(const std::string& bundle) const;
  bool IsAtlasExcluded(const std::string& bundle) const;
  bool IsTutorialExcluded(const std::string& bundle) const;
  bool IsLayoutExcluded(const std::string& bundle) const;
  bool IsPrefabsExcluded(const std::string& bundle) const;
  bool IsRewardExcluded(const std::string& bundle) const;

  std::vector<std::string> GetBundlesToDownload() const;
  long long GetSizeOfABundle(const std::string& bundle) const;
  // Returns null for an unknown planet.
  const BundlesPerPlanet* GetBundlesPerChapter(const std::string& chapter) const;

  // Whether all bundles of the planet are known to have been downloaded.
  bool IsChapterLoaded(const std::string& chapter) const;
  void AddChapterLoaded(const std::string& chapter);

  // Whether any of the planet's bundles is missing. Raises OnBundleMissing for the first one that is.
  bool NeedDownloadPlanetAssets(const std::string& chapter, const std::vector<std::string>& bundlesNeeded);
  inline static Event<const std::string&> OnBundleMissing;

  // Requests the bundles of all planets that the player can reach. Those of the current planet are requested
  // last, because the latest request has the highest priority. farthestFinishedLevel returns an index that
  // starts at 0, or -1 if no level of the planet has been finished.
  void AutoLoadBundles(const std::string& currentChapter,
                       const std::function<int(const std::string& chapter)>& farthestFinishedLevel) const;
  inline static Event<const std::vector<std::string>&> OnBundlesWanted;

 private:
  std::vector<std::string> chaptersDownloaded{"Drennos"};  // the first planet is included in the game
};

}  // namespace qv
