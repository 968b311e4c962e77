#pragma once

#include <string>
#include <vector>

#include "data/config/Store.h"

namespace qv {

enum class BrivoBayElementsType { brivoBayInterstitial, brivoBayBottomBanner };
const EnumNames& NamesOf(BrivoBayElementsType);
enum class MapElementsType { mapInterstitial, mapFloatingButton };
const EnumNames& NamesOf(MapElementsType);

// Something that a promotion shows, always or only once a level of a chapter was finished. The caller knows
// the farthest finished level, which counts from 0; -1 if there is none.
struct PromotionElement {
  static void Describe(ClassDescription& is);
  std::string prefab;
  bool hasLevelActivation = false;
  std::string map;      // the chapter
  int levelNumber = 0;  // from 1

  bool HasToShow(int farthestFinishedLevel) const {
    return !hasLevelActivation || farthestFinishedLevel >= levelNumber - 1;
  }
};

// One in the hub, whose own chapter counts.
struct BrivoBayElement : PromotionElement {
  static void Describe(ClassDescription& is);
  BrivoBayElementsType element = BrivoBayElementsType::brivoBayInterstitial;
};

// One on the maps, where the chapter that is shown counts.
struct MapElement : PromotionElement {
  static void Describe(ClassDescription& is);
  MapElementsType element = MapElementsType::mapInterstitial;
};

// A sale for some days, which a server announces.
struct PelmarPromotion {
  static void Describe(ClassDescription& is);
  std::string uid;
  std::string bundle;             // which holds what it shows
  std::vector<std::string> time;  // its start and its end
  int hoursToNextShow = 0;
  int priority = 0;
  int minBootsToShowBundle = 0;                   // starts of the game before it is shown
  std::vector<std::string> bundlesToStopShowing;  // products whose purchase ends it
  std::vector<BrivoBayElement> brivoBayElements;
  std::vector<MapElement> mapElements;
  std::string headerStore;
  std::vector<StoreDeviceConfig> devicesConfig;
};

// Puts a promotion at the end of a list, in place of the one with the same name.
void AddPromotion(std::vector<PelmarPromotion>& promotions, PelmarPromotion promotion);

}  // namespace qv
