#pragma once

#include <string>
#include <vector>

#include "data/config/Items.h"

namespace qv {

struct MissionReward {
  static void Describe(ClassDescription& is);
  std::string name;
  int quantity = 0;
  FamilyRewards family = FamilyRewards::Currency;
};

// Something that a character wants of the player. Its texts are keys, and empty where the key is.
struct Mission {
  static void Describe(ClassDescription& is);
  virtual ~Mission() = default;
  std::string id;
  std::string description;
  int activationLevelNumber = 0;  // from which level of the chapter on it counts
  std::string activationText;     // several keys, with ";" between them
  std::string m7vzActivationText;
  std::string activationAudioVO;
  std::string m7vzActivationAudioVO;
  int rewardXp = 0;
  std::vector<MissionReward> rewards;

  std::string GetDescription() const;
  // A line for each of the keys.
  std::string GetActivationText() const;
  std::string GetM7VZActivationText() const;
};

// To reach a level.
struct ProgressMission : Mission {
  static void Describe(ClassDescription& is);
  int targetLevelNumber = 0;
};

// To win levels with more than one star.
struct ExpertMission : Mission {
  static void Describe(ClassDescription& is);
  std::vector<int> targetLevelNumbers;
};

struct CollectTileConfig {
  static void Describe(ClassDescription& is);
  int tileType = 0;
  int color = 0;
  int count = 0;
  std::string icon;
};

// To collect tiles in some levels.
struct CollectTileMission : Mission {
  static void Describe(ClassDescription& is);
  std::vector<int> targetLevelNumbers;
  std::vector<CollectTileConfig> tileTypesToCollect;
};

// What brings a character to its next level.
struct LevelMissions {
  static void Describe(ClassDescription& is);
  std::vector<ProgressMission> progressMissions;
  std::vector<ExpertMission> expertMissions;
  std::vector<CollectTileMission> collectTileMissions;
  int targetXP = 0;
  std::vector<MissionReward> rewards;

  // All of them, in this order.
  std::vector<const Mission*> All() const;
};

// A character's missions on one planet.
struct ChapterMissions {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  std::vector<LevelMissions> levelMissions;
  int levelNumberToActivate = -1;  // the level that has to be completed first
  std::string textForActivate;

  std::string GetTextForActivate() const;
};

// A character that can be collected.
struct PoolCharacterMission {
  static void Describe(ClassDescription& is);
  std::string characterName;
  std::string characterKey;  // its name as a reward
  std::string mapIcon;
  std::string brivoBayLockedIcon;
  std::string brivoBayUnlockedIcon;
  std::string characterPrefabBundleForDialogPopUp;
  std::string characterPrefabNameForDialogPopUp;
  std::string characterPrefabBundleForDetailPopUp;
  std::string characterPrefabNameForDetailPopUp;
  std::string characterPrefabBundleForProgressPopUp;
  std::string characterPrefabNameForProgressPopUp;
  std::vector<ChapterMissions> chapters;
  bool forceUnknown = false;  // nobody is told who it is
};

struct RewardLootlInfo {
  static void Describe(ClassDescription& is);
  std::vector<MissionReward> rewards;
};

struct BonusLevelInfo {
  static void Describe(ClassDescription& is);
  std::string name;
  std::string planet;
  std::string description;
  int missionNumber = 0;
  int coolDown = 0;
  FamilyRewards family = FamilyRewards::Mission;
  std::vector<RewardLootlInfo> rewardLoot;
};

// All characters that can be collected, and what they want. Characters and chapters are found whatever the
// case of their letters; what is not found is null, empty or -1.
struct Missions {
  static void Describe(ClassDescription& is);
  std::vector<PoolCharacterMission> poolCharacterMission;
  std::vector<BonusLevelInfo> bonusLevels;

  // ---- Characters ----
  const PoolCharacterMission* GetPoolCharacterMission(const std::string& characterName) const;
  const PoolCharacterMission* GetPoolCharacterMissionFromCharacterKey(const std::string& characterKey) const;
  // True for an unknown character as well.
  bool IsForceUnknown(const std::string& characterName) const;
  std::vector<std::string> GetCharacterNamesForChapter(const std::string& chapterName) const;
  std::vector<std::string> GetAllChapterNames() const;

  // ---- A character's missions on a planet ----
  const ChapterMissions* GetCharacterChapterMissions(const std::string& characterName,
                                                     const std::string& chapterName) const;
  int GetCharacterLevelsCount(const std::string& characterName, const std::string& chapterName) const;
  const LevelMissions* GetCharacterLevelMissions(const std::string& characterName,
                                                 const std::string& chapterName, int levelIndex) const;
  std::vector<const Mission*> GetCharacterMissionsForLevel(const std::string& characterName,
                                                           const std::string& chapterName,
                                                           int levelIndex) const;
  std::vector<const Mission*> GetAllCharacterMissions(const std::string& characterName,
                                                      const std::string& chapterName) const;
  int GetCharacterLevelNumberToActivate(const std::string& characterName,
                                        const std::string& chapterName) const;
  std::string GetCharacterTextForActivate(const std::string& characterName,
                                          const std::string& chapterName) const;

  // ---- A mission ----
  struct MissionInfo {
    const Mission* mission = nullptr;
    const LevelMissions* level = nullptr;
    const ChapterMissions* chapter = nullptr;
    const PoolCharacterMission* character = nullptr;
    explicit operator bool() const { return mission != nullptr; }
  };
  // A mission by exactly its id, with everything that it belongs to.
  MissionInfo GetMissionInfo(const std::string& missionId) const;
  // Its number in reports: see the source before relying on an order.
  int GetMissionOrderId(const std::string& missionId) const;
};

}  // namespace qv
