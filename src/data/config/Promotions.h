#pragma once

#include <string>
#include <vector>

#include "data/config/Store.h"

namespace qv {

enum class BrivoBayElementsType { brivoBayInterstitial, brivoBayBottomBanner };
const EnumNames& NamesOf(BrivoBayElementsType);
enum class MapElementsType { mapInterstitial, mapFloatingButton };
const EnumNames& NamesOf(MapElementsType);

// A UI element of a promotion. If hasLevelActivation is set, the element is only shown once the player has
// finished a certain level. HasToShow expects the index of the farthest finished level, starting at 0, or -1
// if there is none.
struct PromotionElement {
  static void Describe(ClassDescription& is);
  std::string prefab;
  bool hasLevelActivation = false;
  std::string map;      // planet of the level
  int levelNumber = 0;  // starts at 1

  bool HasToShow(int farthestFinishedLevel) const {
    return !hasLevelActivation || farthestFinishedLevel >= levelNumber - 1;
  }
};

// A promotion's UI element in the hub. The level that activates it belongs to the planet named in "map".
struct BrivoBayElement : PromotionElement {
  static void Describe(ClassDescription& is);
  BrivoBayElementsType element = BrivoBayElementsType::brivoBayInterstitial;
};

// A promotion's UI element on the maps. The level that activates it belongs to the player's current planet,
// regardless of "map".
struct MapElement : PromotionElement {
  static void Describe(ClassDescription& is);
  MapElementsType element = MapElementsType::mapInterstitial;
};

// A temporary sale. It is announced by a server.
struct PelmarPromotion {
  static void Describe(ClassDescription& is);
  std::string uid;
  std::string bundle;             // asset bundle that contains the UI elements
  std::vector<std::string> time;  // start and end
  int hoursToNextShow = 0;        // minimum time between two interstitials
  int priority = 0;
  int minBootsToShowBundle = 0;  // minimum number of times the game has been started
  // The promotion is no longer shown once the player has bought all of these products.
  std::vector<std::string> bundlesToStopShowing;
  std::vector<BrivoBayElement> brivoBayElements;
  std::vector<MapElement> mapElements;
  std::string headerStore;
  std::vector<StoreDeviceConfig> devicesConfig;
};

// Adds a promotion to the end of the list. If the list already contains one with the same uid, replaces it.
void AddPromotion(std::vector<PelmarPromotion>& promotions, PelmarPromotion promotion);

}  // namespace qv
