#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/config/Missions.h"

// What the missions tell those who show them. Each record is made for its question, with its texts
// translated.

namespace qv {

enum class CharacterLevelMissionType { NONE, PROGRESS, EXPERT, COLLECT };

// So many tiles of a kind.
struct CollectTileData {
  CollectTileData(int tileType, int count) : tileType(tileType), count(count) {}
  CollectTileData(int tileType, int color, int count) : tileType(tileType), color(color), count(count) {}

  int tileType = 0;
  int color = 0;  // 0 stands for any
  int count = 0;
  std::string icon;
};

// A mission, and how far it has come. Levels count from 1.
struct CharacterLevelMissionData {
  virtual ~CharacterLevelMissionData() = default;

  // The levels that would bring it on.
  virtual std::vector<int> GetLevelNumbersToGo() const = 0;
  bool IsCompleted() const { return percentageCompleted >= 1; }

  std::string id;
  std::string description;
  std::string icon;  // of its character, among the portraits
  std::string chapterName;
  std::string characterName;
  int characterLevel = 1;
  CharacterLevelMissionType type = CharacterLevelMissionType::NONE;
  int rewardXP = 0;
  float percentagePrevious = 0;   // what its button showed last
  float percentageCompleted = 0;  // 1 or more once it is completed
};

struct CharacterLevelProgressMissionData : CharacterLevelMissionData {
  std::vector<int> GetLevelNumbersToGo() const override { return {levelTarget}; }

  int levelTarget = 0;
};

struct CharacterLevelExpertMissionData : CharacterLevelMissionData {
  std::vector<int> GetLevelNumbersToGo() const override { return remainlevelTargets; }

  std::vector<int> levelTargets;
  std::vector<int> remainlevelTargets;
};

struct CharacterLevelCollectTileMissionData : CharacterLevelMissionData {
  std::vector<int> GetLevelNumbersToGo() const override { return levelNumbersToGo; }

  std::vector<int> levelTargets;
  std::vector<CollectTileData> tileTypesToCollect;
  std::vector<CollectTileData> previousTileTypesCollected;  // before the last level that brought any
  std::vector<CollectTileData> tileTypesCollected;          // one for each kind to collect
  std::vector<int> levelNumbersToGo;
};

using MissionRecord = std::shared_ptr<const CharacterLevelMissionData>;
using CollectMissionRecord = std::shared_ptr<const CharacterLevelCollectTileMissionData>;

// Unknown, the next to be met, or one of the crew.
enum class CharacterMissionsState { NONE, LOCKED, UNLOCKED };

// A character as the hub and the album show it. Only one that is unlocked has a level.
struct CharacterMissionsInfoData {
  std::string nameToShow;
  std::string characterName;
  std::string characterKey;
  std::string chapterName;
  std::string iconUnlocked;
  std::string iconLocked;
  std::string iconUnknown;
  std::string textForActivate;
  CharacterMissionsState state = CharacterMissionsState::NONE;
  std::string infoText;
  int level = 0;
  int currentXP = 0;
  int totalXP = 0;
};

// Who presents a new mission, and with which words.
struct MissionActivationInfo {
  bool CanBePresented() const {
    return !activationCharacterPrefabBundle.empty() && !activationCharacterPrefabName.empty() &&
           !activationText.empty();
  }

  std::string id;
  int activationLevelNumber = 0;
  std::string activationText;
  std::string m7vzActivationText;
  std::string activationAudioVO;
  std::string m7vzActivationAudioVO;
  std::string activationCharacterPrefabBundle;
  std::string activationCharacterPrefabName;
};

// What collecting a mission does to its character.
struct CollectedMissionInfo {
  std::string missionId;
  int characterLevel = 1;
  std::string characterBio;
  int currentXP = 0;
  int rewardXP = 0;
  int targetXP = 0;
  std::string characterName;
  std::string characterKey;
  std::string chapterName;
  bool levelUp = false;
  std::string characterPrefabBundle;
  std::string characterPrefabName;
  std::vector<MissionReward> rewards;  // for finishing the present level
};

}  // namespace qv
