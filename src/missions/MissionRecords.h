#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/config/Missions.h"

// Data about missions for the screens. Each record is created on request and contains translated texts.

namespace qv {

enum class CharacterLevelMissionType { NONE, PROGRESS, EXPERT, COLLECT };

// A number of tiles of one type.
struct CollectTileData {
  CollectTileData(int tileType, int count) : tileType(tileType), count(count) {}
  CollectTileData(int tileType, int color, int count) : tileType(tileType), color(color), count(count) {}

  int tileType = 0;
  int color = 0;  // 0 for any colour
  int count = 0;
  std::string icon;
};

// A mission with its progress. Level numbers start at 1.
struct CharacterLevelMissionData {
  virtual ~CharacterLevelMissionData() = default;

  // Returns the levels in which the player can make progress.
  virtual std::vector<int> GetLevelNumbersToGo() const = 0;
  bool IsCompleted() const { return percentageCompleted >= 1; }

  std::string id;
  std::string description;
  std::string icon;  // key of the character's portrait
  std::string chapterName;
  std::string characterName;
  int characterLevel = 1;
  CharacterLevelMissionType type = CharacterLevelMissionType::NONE;
  int rewardXP = 0;
  float percentagePrevious = 0;   // the progress that the mission's button showed last
  float percentageCompleted = 0;  // 1 or more if the mission is complete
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
  // State before the last level that added any tiles.
  std::vector<CollectTileData> previousTileTypesCollected;
  std::vector<CollectTileData> tileTypesCollected;  // one entry for each type of tile to collect
  std::vector<int> levelNumbersToGo;
};

using MissionRecord = std::shared_ptr<const CharacterLevelMissionData>;
using CollectMissionRecord = std::shared_ptr<const CharacterLevelCollectTileMissionData>;

// Whether a character is still unknown, the next one to join, or a member of the crew.
enum class CharacterMissionsState { NONE, LOCKED, UNLOCKED };

// Data about a character for the hub and the album. Only unlocked characters have a level.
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

// The character and the texts that introduce a new mission.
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

// The effect of collecting a mission on its character.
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
  std::vector<MissionReward> rewards;  // for completing the current level
};

}  // namespace qv
