#pragma once

#include <array>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/levels/Reward.h"
#include "data/levels/TutorialData.h"
#include "data/levels/WinConditionSerializers.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "data/levels/characters/CharacterTemplate.h"

namespace qv {

class Random;

namespace levels {

// The description of a board in the levels index: its appearance, goals and characters. Its cells are
// described in the level's layout file.
struct BoardData {
  static void Describe(ClassDescription& is);

  std::string boardBackground = "QVBackgroundBeveled";
  std::string boardColor = "Drennos Desert";
  BoardCharacters characters;
  std::vector<std::string> charactersV2;
  Objectives objectives;
  std::vector<LevelTutorialData> tutorials;

  // The characters in charactersV2, after parsing.
  std::vector<CharacterTemplate> charactersTemplate;

 private:
  void Complete(Reading& reading);
};

}  // namespace levels

// The part of a level's data that the map and the shop need. Reading only this part is fast enough for all
// levels of a chapter at once.
struct LevelSummary {
  // The value of movesOffsetEasy or movesOffsetMedium if the level does not define it. The class Level
  // replaces it with the offset in the configuration.
  static constexpr int NOT_SET = -999;
  static void Describe(ClassDescription& is);

  int index = -1;  // position within the chapter, starting at 0
  int difficulty = 0;
  std::string layoutPrefab;  // name of the scenery around the boards

  // Whether the level is behind a gate. The player can open gates with keys, by waiting, or with gems.
  bool isBlocked = false;
  bool canBuyWithHardCoins = true;
  int timeToUnlock = 60;  // in minutes
  int quantityKey = 0;
  int costByKey = 0;
  std::string heroicMemoryPrefabName;

  int movesToComplete = 1;
  int movesOffsetEasy = NOT_SET;
  int movesOffsetMedium = NOT_SET;
  bool isHorizontalInOut = false;
  bool isOnlyOneTier = false;
  std::vector<LevelReward> tier1;
  std::vector<LevelReward> tier2;

  // Returns movesToComplete plus the offset, which is either movesOffsetEasy or movesOffsetMedium.
  int MovesWith(int offset) const;

 private:
  void CompleteRewards(Reading&);
};

// The complete description of a level in the levels index.
struct Level : LevelSummary {
  static void Describe(ClassDescription& is);

  bool inProgress = true;
  std::string description;  // name of the layout file
  std::string descriptionText;
  std::vector<levels::BoardData> puzzle{levels::BoardData()};
  // The scores needed for each star on boards that have no score goal. If not set, default scores are used.
  std::optional<std::array<int, 3>> scoreTiers;

  // The name of the level's music. "[X]" is replaced with a random number from 1 to musicQuantity.
  std::string musicKey;
  bool musicKeyOverrided = false;  // whether musicKey contains a JSON list of keys
  int musicQuantity = 1;
  std::string notFoundMusicKey = "Drennos_Board_Music_[X]";

  std::vector<MapTutorialData> beforeLevelMapTutorials;
  std::vector<MapTutorialData> afterLevelWonMapTutorials;

  // Whether a name can safely be used in a file path. The names of chapters and layouts are checked, since
  // they must not lead to other folders.
  static bool IsFileName(std::string_view name);

  // Returns a random piece of the level's music. If that has not been loaded, returns one of the built-in
  // pieces.
  std::string MusicKey(Random& random, const std::function<bool(const std::string&)>& isAssetLoaded) const;

 private:
  void Complete(Reading& reading);
};

// The levels of a chapter, in the order in which they are played. A chapter is a planet or the opening level.
struct Chapter {
  static void Describe(ClassDescription& is);

  std::vector<Level> coreMemories;
  std::string pack;  // hash of the archive with the chapter's boards; empty in older indexes
};

// The complete levels index.
struct LevelsJson {
  static void Describe(ClassDescription& is);

  int version = 0;
  std::map<std::string, Chapter> chapter;
};

}  // namespace qv
