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

// A sound that is loaded by itself.
struct AudioAssetData {
  static void Describe(ClassDescription& is);
  std::string assetName;
  std::string assetPath;
  SonaruChannels channel = SonaruChannels::SFX;
  bool isExcluded = false;  // comes with the game
  bool isEssential = false;
};

// What a planet needs, and the level behind which it is worth being fetched.
struct BundlesPerPlanet {
  static void Describe(ClassDescription& is);
  std::string name;
  std::string chapterToUnlock;
  int levelNumberToUnlock = 0;  // from 1
  std::vector<std::string> bundlesNeeded;
};

// Which parts of the game are downloaded, and which come with it: those on the "excluded" lists, written in
// small letters.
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
  // Null for an unknown chapter.
  const BundlesPerPlanet* GetBundlesPerChapter(const std::string& chapter) const;

  // All bundles of the chapter are known to be there.
  bool IsChapterLoaded(const std::string& chapter) const;
  void AddChapterLoaded(const std::string& chapter);

  // Whether a chapter still lacks one of its bundles. Whoever downloads hears which.
  bool NeedDownloadPlanetAssets(const std::string& chapter, const std::vector<std::string>& bundlesNeeded);
  inline static Event<const std::string&> OnBundleMissing;

  // Asks for the bundles of the chapters within the player's reach, and at last for those of the present one,
  // which is served first. The farthest finished level of a chapter counts from 0; -1 for none.
  void AutoLoadBundles(const std::string& currentChapter,
                       const std::function<int(const std::string& chapter)>& farthestFinishedLevel) const;
  inline static Event<const std::vector<std::string>&> OnBundlesWanted;

 private:
  std::vector<std::string> chaptersDownloaded{"Drennos"};  // the first planet comes with the game
};

}  // namespace qv
