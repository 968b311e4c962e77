#pragma once

#include <map>
#include <optional>

#include "data/levels/Reward.h"
#include "missions/MissionRecords.h"
#include "platform/object/Component.h"

namespace qv {

// Answers all questions about missions and their characters from the configuration and the save, and writes
// the few facts that the save keeps; each write saves the game. Until it is ready, and for names that it does
// not know, it answers with nothing: empty, false, 0 for an amount and -1 for a number.
class MissionsDataController : public Component {
 public:
  using Name = const std::string&;
  using Ids = std::vector<std::string>;

  static void Describe(ClassDescription& is);

  // The save must be loaded.
  void InitComponent();
  void UpdateComponent() { InitComponent(); }
  bool Ready() const { return ready; }
  bool IsReady() const { return ready; }

  // ---- The missions of a chapter ----

  // All that lead to a level, then for each character the first that collects tiles.
  std::vector<MissionRecord> GetActiveMissionsForChapter(Name chapter) const;
  Ids GetActiveMissionsIdForChapterName(Name chapter) const;
  int GetActiveMissionsForChapterCount(Name chapter) const;
  bool HasActiveMissionsInChapter(Name chapter) const {
    return GetActiveMissionsForChapterCount(chapter) > 0;
  }
  Ids GetCompletedActiveMissionsForChapter(Name chapter) const;
  int GetCompletedActiveMissionsForChapterCount(Name chapter) const;
  // A mission is active from its level on, until it is collected.
  std::vector<MissionRecord> GetCharacterMissionsForLevel(Name character, Name chapter, int levelIndex,
                                                          bool onlyActiveMissions) const;
  int GetFarthestLevelNumber(Name chapter) const;
  Ids GetAllChapterNames() const;

  // ---- One mission ----

  MissionRecord GetMissionData(Name missionId) const;
  static CharacterLevelMissionType GetMissionType(const Mission* mission);
  float CalculateCompletedPercentageForMission(const Mission* mission) const;
  const LevelMissions* GetLevelMissionsForMissionId(Name missionId) const { return Find(missionId).level; }
  std::string GetCharacterNameForMissionId(Name missionId) const;
  std::string GetChapterNameForMissionId(Name missionId) const;
  // The level with which its character joins.
  int GetActivationLevelForMissionId(Name missionId) const;
  int GetMissionOrderId(Name missionId) const;
  std::optional<MissionActivationInfo> GetActivationDataForMissionId(Name missionId) const;
  Ids GetMissionsValidForActivation(Ids missionIds) const;

  // ---- Collecting it ----

  // Only tells what it would bring.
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
  // The crew first, then the next to be met, then the unknown.
  std::vector<CharacterMissionsInfoData> GetCharactersInfoForChapter(Name chapter) const;
  // Where a character stands, with nothing gained; one that has finished shows its last bar full.
  std::optional<CollectedMissionInfo> GetCharacterStanding(Name character, Name chapter) const;

  int GetCharacterLevelNumberToActivate(Name character, Name chapter) const;
  std::string GetCharacterTextForActivate(Name character, Name chapter) const;
  bool IsActiveCharacterMissions(Name character, Name chapter) const;
  void ActivateCharacterMissions(Name character, Name chapter);
  void ActivateCharacterMissionsFromCharacterKey(Name characterKey, Name chapter);

  // ---- Their levels ----

  // How many it has finished; the player is shown one more.
  int GetCurrentCharacterMissionLevel(Name character, Name chapter) const;
  bool IsFinishedCharacterMissionLevels(Name character, Name chapter) const;
  int GetCharacterCollectedXPForCurrentLevel(Name character, Name chapter) const;
  int GetTargetXPForCharacterLevel(Name character, Name chapter) const;
  int GetTargetXPForCharacterNextLevel(Name character, Name chapter) const;
  std::vector<MissionReward> GetCurrentRewardsForCharacterLevel(Name character, Name chapter) const;
  // Those of every level.
  std::vector<std::vector<Reward>> GetRewardsForCharacterLevel(Name character, Name chapter) const;

  // ---- What the player has been shown ----

  bool IsProcessedActiveMission(Name missionId) const;
  void SaveProcessedActiveMissionId(Name missionId);
  bool IsProcessedCompletedMission(Name missionId) const;
  void SaveProcessedCompletedMissionId(Name missionId);
  void SaveCharacterMissionDialogueShowed(Name character, Name chapter, Name missionId);

  // Its button has shown all that the mission has come to.
  void SaveAnimatedButtonMissionId(Name missionId);
  bool GetIfAppearedAnimHasPlayedForMissionId(Name missionId) const;
  void SaveHasPlayedInitialAnimationForMissionId(Name missionId);

  // Here the chapter comes first.
  bool IsCharacterUnlockedInAlbum(Name chapter, Name character) const;
  bool IsCharacterLockedInAlbum(Name chapter, Name character) const;
  void SaveCharacterUnlockedInAlbum(Name chapter, Name character);
  void SaveCharacterLockedInAlbum(Name chapter, Name character);
  int GetNumberOfNotSeenUnlockedCharacters() const;

  // ---- Until the game ends ----

  // Where its button last sent the player.
  int GetLastLevelNumberGoneByMissionId(Name missionId) const;
  void SetLastLevelNumberGoneByMissionId(Name missionId, int levelNumber);

  void SetCachedActiveMissions(Name chapter, std::vector<MissionRecord> missions);
  void CleanCachedActiveMissions(Name chapter) { activeMissionsByChapter.erase(chapter); }
  std::vector<MissionRecord> GetCachedActiveMissions(Name chapter) const;

 private:
  Missions::MissionInfo Find(Name missionId) const;
  const LevelMissions* CurrentLevelOf(Name character, Name chapter) const;
  // A limit of 0 is none.
  std::vector<MissionRecord> SelectActive(Name chapter, CharacterLevelMissionType kind, bool ignoreCompleted,
                                          int maxMissionsForCharacter) const;
  CharacterMissionsInfoData InfoOfCharacter(Name character, Name chapter, CharacterMissionsState state) const;

  bool ready = false;
  std::map<std::string, int> lastLevelNumberGoneByMissionId;
  std::map<std::string, std::vector<MissionRecord>> activeMissionsByChapter;
};

}  // namespace qv
