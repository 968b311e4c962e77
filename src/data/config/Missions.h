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

// A task that a character gives to the player. Texts are stored as localisation keys. The getters return the
// localised texts, or an empty string if there is no key.
struct Mission {
  static void Describe(ClassDescription& is);
  virtual ~Mission() = default;
  std::string id;
  std::string description;
  int activationLevelNumber = 0;  // the mission becomes active once this level has been won
  std::string activationText;     // localisation keys, separated by ";"
  std::string m7vzActivationText;
  std::string activationAudioVO;
  std::string m7vzActivationAudioVO;
  int rewardXp = 0;
  std::vector<MissionReward> rewards;

  std::string GetDescription() const;
  // Returns the texts of all keys, one per line.
  std::string GetActivationText() const;
  std::string GetM7VZActivationText() const;
};

// Goal: reach a certain level.
struct ProgressMission : Mission {
  static void Describe(ClassDescription& is);
  int targetLevelNumber = 0;
};

// Goal: win certain levels with more than one star.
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

// Goal: collect tiles in certain levels.
struct CollectTileMission : Mission {
  static void Describe(ClassDescription& is);
  std::vector<int> targetLevelNumbers;
  std::vector<CollectTileConfig> tileTypesToCollect;
};

// The missions that a character needs to reach the next level.
struct LevelMissions {
  static void Describe(ClassDescription& is);
  std::vector<ProgressMission> progressMissions;
  std::vector<ExpertMission> expertMissions;
  std::vector<CollectTileMission> collectTileMissions;
  int targetXP = 0;
  std::vector<MissionReward> rewards;

  // Returns all missions in the order of the fields above.
  std::vector<const Mission*> All() const;
};

// A character's missions on one planet.
struct ChapterMissions {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  std::vector<LevelMissions> levelMissions;
  // The missions become active once this level has been won. A negative number means that no level activates
  // them.
  int levelNumberToActivate = -1;
  std::string textForActivate;

  std::string GetTextForActivate() const;
};

// A collectable character.
struct PoolCharacterMission {
  static void Describe(ClassDescription& is);
  std::string characterName;
  std::string characterKey;  // the name that is used when the character is given as a reward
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
  bool forceUnknown = false;  // whether the character is only announced as "coming soon"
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

// All collectable characters and their missions. The case of character and planet names is ignored. If
// nothing is found, the functions return null, an empty value or -1.
struct Missions {
  static void Describe(ClassDescription& is);
  std::vector<PoolCharacterMission> poolCharacterMission;
  std::vector<BonusLevelInfo> bonusLevels;

  // ---- Characters ----
  const PoolCharacterMission* GetPoolCharacterMission(const std::string& characterName) const;
  const PoolCharacterMission* GetPoolCharacterMissionFromCharacterKey(const std::string& characterKey) const;
  // Also returns true if the character does not exist.
  bool IsForceUnknown(const std::string& characterName) const;
  std::vector<std::string> GetCharacterNamesForChapter(const std::string& chapterName) const;
  std::vector<std::string> GetAllChapterNames() const;

  // ---- A character's missions on one planet ----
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

  // ---- Single missions ----
  struct MissionInfo {
    const Mission* mission = nullptr;
    const LevelMissions* level = nullptr;
    const ChapterMissions* chapter = nullptr;
    const PoolCharacterMission* character = nullptr;
    explicit operator bool() const { return mission != nullptr; }
  };
  // Returns the mission with exactly this id, together with its level, planet and character.
  MissionInfo GetMissionInfo(const std::string& missionId) const;
  // Returns the number that identifies the mission in analytics. The numbers have gaps and duplicates, which
  // are explained in the implementation.
  int GetMissionOrderId(const std::string& missionId) const;
};

}  // namespace qv
