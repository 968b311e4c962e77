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

// One board of a level as the levels index describes it: its look, its goals and who stands on it. What lies
// on its cells stands in the level's layout.
struct BoardData {
  static void Describe(ClassDescription& is);

  std::string boardBackground = "QVBackgroundBeveled";
  std::string boardColor = "Drennos Desert";
  BoardCharacters characters;
  std::vector<std::string> charactersV2;
  Objectives objectives;
  std::vector<LevelTutorialData> tutorials;

  // What the texts in charactersV2 say.
  std::vector<CharacterTemplate> charactersTemplate;

 private:
  void Complete(Reading& reading);
};

}  // namespace levels

// What the map and the shop want to know of a level, quickly read for a whole chapter.
struct LevelSummary {
  // Stands for an offset that the configuration gives.
  static constexpr int NOT_SET = -999;
  static void Describe(ClassDescription& is);

  int index = -1;  // in its chapter, from 0
  int difficulty = 0;
  std::string layoutPrefab;  // the scene around the boards

  // A blocked level waits behind a gate, which opens with keys, with time or with gems.
  bool isBlocked = false;
  bool canBuyWithHardCoins = true;
  int timeToUnlock = 60;  // minutes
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

  // What a player has, with one of the offsets above.
  int MovesWith(int offset) const;

 private:
  void CompleteRewards(Reading&);
};

// A level as the levels index describes it.
struct Level : LevelSummary {
  static void Describe(ClassDescription& is);

  bool inProgress = true;
  std::string description;  // the name of its layout
  std::string descriptionText;
  std::vector<levels::BoardData> puzzle{levels::BoardData()};
  // The scores of the stars, for boards whose goal is no score. Without them they have the usual ones.
  std::optional<std::array<int, 3>> scoreTiers;

  // "[X]" stands for a number from 1 to musicQuantity.
  std::string musicKey;
  bool musicKeyOverrided = false;  // the key is a list of keys, written as a text
  int musicQuantity = 1;
  std::string notFoundMusicKey = "Drennos_Board_Music_[X]";

  std::vector<MapTutorialData> beforeLevelMapTutorials;
  std::vector<MapTutorialData> afterLevelWonMapTutorials;

  // The names of chapters and layouts become parts of paths, and none may lead elsewhere.
  static bool IsFileName(std::string_view name);

  // One of its pieces of music; one that is always there if that has not been loaded.
  std::string MusicKey(Random& random, const std::function<bool(const std::string&)>& isAssetLoaded) const;

 private:
  void Complete(Reading& reading);
};

// A planet's levels in the order in which they are played.
struct Chapter {
  static void Describe(ClassDescription& is);

  std::vector<Level> coreMemories;
  std::string pack;  // the hash of the archive with their boards; empty in older publications
};

// The whole levels index.
struct LevelsJson {
  static void Describe(ClassDescription& is);

  int version = 0;
  std::map<std::string, Chapter> chapter;
};

}  // namespace qv
