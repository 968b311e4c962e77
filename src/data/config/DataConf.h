#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/config/AssetsBundles.h"
#include "data/config/Characters.h"
#include "data/config/FTUE.h"
#include "data/config/Items.h"
#include "data/config/Missions.h"
#include "data/config/Progression.h"
#include "data/config/Promotions.h"
#include "data/config/Settings.h"
#include "data/config/Store.h"
#include "data/config/Tutorials.h"

namespace qv {

// The game's configuration: everything that can be adjusted without a new build, with one section for each
// part of the game. The game includes a configuration, but a server can replace all of it, a section or a
// single value. So always access it through DataConf::active, and don't keep pointers into it.
class DataConf {
 public:
  static void Describe(ClassDescription& is);

  // The active configuration. Empty until one has been loaded.
  static DataConf active;
  // Whether this configuration has been loaded. If so, levels use it to fill in missing values. If no
  // configuration is loaded, as in some tools and tests, levels are read exactly as they are written.
  bool isLoaded = false;

  int version = 0;  // a higher version replaces a lower one
  Settings settings;
  Initial initial;
  Items items;
  Store store;
  std::vector<PelmarPromotion> pelmarPromotions;
  Analytics analytics;
  FTUE ftue;
  Characters characters;
  Tutorials tutorials;
  AssetsBundles assetBundles;
  Progression progression;
  Missions missionConf;

  // Loads the built-in configuration.
  static std::optional<DataConf> LoadBuiltIn();
  // Parses a configuration from a server or a saved file. The source is only used in log messages. Returns
  // nothing if the JSON cannot be parsed; invalid values are replaced by their defaults.
  static std::optional<DataConf> Read(const std::string& text, const std::string& source);
  std::string Write() const;

  // Changes single values, which are identified by paths, such as {"settings.MaxLives", "7"}. Unknown paths
  // are skipped. If any value is invalid, nothing is changed. In both cases, logs a warning and returns
  // false.
  bool UpdateValues(const std::vector<std::pair<std::string, std::string>>& attributes);

  // Makes this the active configuration.
  void UpdateConfiguration() const;
};

inline DataConf DataConf::active;

}  // namespace qv
