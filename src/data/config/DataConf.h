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

// The game's configuration: everything that can be tuned without a new program, in one text with a section
// for each part of the game. It comes with the game, and a server may replace it, a section of it or a single
// value. Ask inPlay whenever something is needed, and keep nothing of it: any of it may be replaced.
class DataConf {
 public:
  static void Describe(ClassDescription& is);

  // That of the running game; empty until one is loaded.
  static DataConf inPlay;
  // Levels take from it what they leave out. Without any, as in tools and tests, they are read as written.
  bool isLoaded = false;

  int version = 0;  // the higher one wins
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

  // The one that comes with the game.
  static std::optional<DataConf> LoadOwn();
  // One from a server or a saved file, by its name for the log; nothing if the text is damaged. What is wrong
  // in it has its usual value.
  static std::optional<DataConf> Read(const std::string& text, const std::string& source);
  std::string Write() const;

  // Changes single values by the names that lead to them: {"settings.MaxLives", "7"}. A name that leads
  // nowhere is left out; a value that does not fit keeps all of them from changing anything. Both are logged,
  // and false is returned.
  bool UpdateValues(const std::vector<std::pair<std::string, std::string>>& attributes);

  // Makes this the configuration of the running game.
  void UpdateConfiguration() const;
};

inline DataConf DataConf::inPlay;

}  // namespace qv
