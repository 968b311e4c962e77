#pragma once

#include <map>
#include <optional>

#include "data/levels/Reward.h"
#include "missions/MissionRecords.h"
#include "platform/object/Component.h"

namespace qv {

// Provides all data about missions and their characters from the configuration and the save, and writes
// changes to the save. Each change saves the game. Before the controller is ready, and for unknown names,
// functions return an empty value, false, 0 or -1.
class MissionsDataController : public Component {
 public:
  using Name = const std::string&;
  using Ids = std::vector<std::string>;

  static void Describe(ClassDescription& is);

  // Marks the controller as ready if the configuration and the save have been loaded.
  void InitComponent();
  void UpdateComponent() { InitComponent(); }
  bool Ready() const { return ready; }
  bool IsReady() const { return ready; }

  // ---- The missions of a planet ----

  // Returns the active missions: all those in which a level has to be reached, then each character's first
  // one that collects tiles.
  std::vector<MissionRecord> GetActiveMissionsForChapter(Name chapter) const;
  Ids GetActiveMissionsIdForChapterName(Name chapter) const;
  int GetActiveMissionsForChapterCount(Name chapter) const;
  bool HasActiveMissionsInChapter(Name chapter) const {
    return GetActiveMissionsForChapterCount(chapter) > 0;
  }
  Ids GetCompletedActiveMissionsForChapter(Name chapter) const;
  int GetCompletedActiveMissionsForChapterCount(Name chapter) const;
  // Returns a character's missions for one of their experience levels. A mission is active from its
  // activation level until it is collected.
  std::vector<MissionRecord> GetCharacterMissionsForLevel(Name character, Name chapter, int levelIndex,
                                                          bool onlyActiveMissions) const;
  int GetFarthestLevelNumber(Name chapter) const;
  Ids GetAllChapterNames() const;

  // ---- Single missions ----

  MissionRecord GetMissionData(Name missionId) const;
  static CharacterLevelMissionType GetMissionType(const Mission* mission);
  float CalculateCompletedPercentageForMission(const Mission* mission) const;
  const LevelMissions* GetLevelMissionsForMissionId(Name missionId) const { return Find(missionId).level; }
  std::string GetCharacterNameForMissionId(Name missionId) const;
  std::string GetChapterNameForMissionId(Name missionId) const;
  // Returns the level at which the mission's character joins.
  int GetActivationLevelForMissionId(Name missionId) const;
  int GetMissionOrderId(Name missionId) const;
  std::optional<MissionActivationInfo> GetActivationDataForMissionId(Name missionId) const;
  Ids GetMissionsValidForActivation(Ids missionIds) const;

  // ---- Collecting missions ----

  // Returns the rewards and the experience that the mission would bring, without collecting it.
  std::optional<CollectedMissionInfo> GetCollectedMissionInfoForMissionId(Name missionId) const;
  std::optional<CollectedMissionInfo> GetCollectedMissionInfoForCharacterAndChapter(Name character,
                                                                                    Name chapter) const;
  std::string GetFirstNotCollectedMissionIdForCharacterInChapter(Name character, Name chapter) const;
  bool IsCollectedMission(Name missionId) const;
  void SaveCollectedMissionId(Name missionId);
  void SaveCharacterMissionCompletedXP(Name character, Name chapter, int experience);

  // ---- Tiles ----

  std::vector<CollectMissionRecord> GetActiveCollectTileMissionDatasForLevel(Name chapter, int levelNumber,
                                                                             bool ignoreCompleted) const;
  void AddTilesCollectedToMissions(const std::vector<CollectMissionRecord>& missions,
                                   const std::vector<CollectTileData>& tilesCollected);
  std::vector<CollectTileData> GetCollectedTilesForMissionId(Name missionId) const;
  std::vector<CollectTileData> GetRemainTilesToCollectForMissionId(Name missionId) const;

  // ---- Characters ----

  Ids GetCharacterNamesForChapter(Name chapter) const;
  // Returns the members of the crew, then the next character to join, then the unknown ones.
  std::vector<CharacterMissionsInfoData> GetCharactersInfoForChapter(Name chapter) const;
  // Returns the character's current level and experience. If the character has completed all levels, returns
  // the full experience of the last one.
  std::optional<CollectedMissionInfo> GetCharacterProgress(Name character, Name chapter) const;

  int GetCharacterLevelNumberToActivate(Name character, Name chapter) const;
  std::string GetCharacterTextForActivate(Name character, Name chapter) const;
  bool IsActiveCharacterMissions(Name character, Name chapter) const;
  void ActivateCharacterMissions(Name character, Name chapter);
  void ActivateCharacterMissionsFromCharacterKey(Name characterKey, Name chapter);

  // ---- Levels of characters ----

  // Returns the number of completed levels. The interface displays this number plus one.
  int GetCurrentCharacterMissionLevel(Name character, Name chapter) const;
  bool IsFinishedCharacterMissionLevels(Name character, Name chapter) const;
  int GetCharacterCollectedXPForCurrentLevel(Name character, Name chapter) const;
  int GetTargetXPForCharacterLevel(Name character, Name chapter) const;
  int GetTargetXPForCharacterNextLevel(Name character, Name chapter) const;
  std::vector<MissionReward> GetCurrentRewardsForCharacterLevel(Name character, Name chapter) const;
  // Returns one list of rewards for each of the character's levels.
  std::vector<std::vector<Reward>> GetRewardsForCharacterLevel(Name character, Name chapter) const;

  // ---- What the player has been shown ----

  bool IsProcessedActiveMission(Name missionId) const;
  void SaveProcessedActiveMissionId(Name missionId);
  bool IsProcessedCompletedMission(Name missionId) const;
  void SaveProcessedCompletedMissionId(Name missionId);
  void SaveCharacterMissionDialogueShowed(Name character, Name chapter, Name missionId);

  // Records that the mission's button has shown the current progress.
  void SaveAnimatedButtonMissionId(Name missionId);
  bool GetIfAppearedAnimHasPlayedForMissionId(Name missionId) const;
  void SaveHasPlayedInitialAnimationForMissionId(Name missionId);

  // Note that these functions take the chapter before the character.
  bool IsCharacterUnlockedInAlbum(Name chapter, Name character) const;
  bool IsCharacterLockedInAlbum(Name chapter, Name character) const;
  void SaveCharacterUnlockedInAlbum(Name chapter, Name character);
  void SaveCharacterLockedInAlbum(Name chapter, Name character);
  int GetNumberOfNotSeenUnlockedCharacters() const;

  // ---- Kept in memory only ----

  // Returns the last level that the player opened through the mission's button, or -1.
  int GetLastLevelNumberGoneByMissionId(Name missionId) const;
  void SetLastLevelNumberGoneByMissionId(Name missionId, int levelNumber);

  void SetCachedActiveMissions(Name chapter, std::vector<MissionRecord> missions);
  void CleanCachedActiveMissions(Name chapter) { activeMissionsByChapter.erase(chapter); }
  std::vector<MissionRecord> GetCachedActiveMissions(Name chapter) const;

 private:
  Missions::MissionInfo Find(Name missionId) const;
  const LevelMissions* CurrentLevelOf(Name character, Name chapter) const;
  // maxMissionsForCharacter is 0 for no limit.
  std::vector<MissionRecord> SelectActive(Name chapter, CharacterLevelMissionType kind, bool ignoreCompleted,
                                          int maxMissionsForCharacter) const;
  CharacterMissionsInfoData InfoOfCharacter(Name character, Name chapter, CharacterMissionsState state) const;

  bool ready = false;
  std::map<std::string, int> lastLevelNumberGoneByMissionId;
  std::map<std::string, std::vector<MissionRecord>> activeMissionsByChapter;
};

}  // namespace qv
