#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// The player's side of the characters' missions. Characters, their chapters and the missions that collect
// tiles are found whatever the case of their letters; an empty name finds nothing. What is not there is null.
class Missions : public Area<Slots::MissionsSlot> {
 public:
  using Name = const std::string&;
  using Ids = std::vector<std::string>;
  using Tallies = std::vector<Slots::CollectTileSlot>;
  using Area::Area;

  // ---- Characters ----

  Slots::CharacterMissionSlot* GetCharacterMission(Name character) const;
  Slots::CharacterMissionSlot& AddCharacterMission(Name character);
  Slots::CharacterMissionSlot& GetOrCreateCharacterMission(Name character);

  Slots::CharacterChapterMissionSlot* GetCharacterChapterMission(Name chapter, Name character) const;
  Slots::CharacterChapterMissionSlot& AddCharacterChapterMission(Name character, Name chapter);
  Slots::CharacterChapterMissionSlot& GetOrCreateCharacterChapterMission(Name chapter, Name character);

  void ActivateCharacterMissions(Name chapter, Name character);
  bool IsActiveCharacterMissions(Name chapter, Name character) const;

  void SaveFinishedMissionLevel(Name chapter, Name character, int experience);
  const std::vector<int>* GetCharacterLevelsAchievedXP(Name chapter, Name character) const;
  int GetCharacterCurrentAchievedXP(Name chapter, Name character) const;
  int GetCharacterFinishedMissionsCount(Name chapter, Name character) const;

  void SaveDialogueShown(Name chapter, Name character, Name missionId);
  const Ids* GetCharacterDialoguesShownIds(Name chapter, Name character) const;

  void SaveCharacterUnlockedInAlbum(Name chapter, Name character);
  void SaveCharacterLockedInAlbum(Name chapter, Name character);
  // The character's first chapter answers for all of them.
  bool IsCharacterUnlockedInBrivoBay(Name character, Name chapter) const;

  // ---- Missions whose reward was collected, and those that were announced as new and as completed ----

  const Ids& GetCollectedMissionIds() const { return Record().collectedMissionIds; }
  bool IsMissionCollected(Name id) const { return Contains(GetCollectedMissionIds(), id); }
  void SaveCollectedMissionId(Name id) { AddOnce(Record().collectedMissionIds, id); }

  const Ids& GetProcessedActiveMissionIds() const { return Record().processedActiveMissionIds; }
  bool IsProcessedActiveMission(Name id) const { return Contains(GetProcessedActiveMissionIds(), id); }
  void SaveProcessedActiveMissionId(Name id) { AddOnce(Record().processedActiveMissionIds, id); }

  const Ids& GetProcessedCompletedMissionIds() const { return Record().processedCompletedMissionIds; }
  bool IsProcessedCompletedMission(Name id) const { return Contains(GetProcessedCompletedMissionIds(), id); }
  void SaveProcessedCompletedMissionId(Name id) { AddOnce(Record().processedCompletedMissionIds, id); }

  // ---- What their buttons have shown ----

  const std::vector<Slots::CharacterMissionAnimationProgress>& GetAnimatedButtonMissionProgress() const {
    return Record().characterMissionsAnimationProgress;
  }
  // A copy; a new one is not added until something is saved for it.
  Slots::CharacterMissionAnimationProgress GetOrCreateCharacterMissionAnimationProgress(Name missionId) const;
  bool ExistCharacterMissionAnimationProgress(Name missionId) const { return FindButton(missionId); }
  void SaveAnimatedButtonMissionId(Name missionId, float progress);
  void SavePlayerAppearAnimatioForMissionId(Name missionId);
  bool IsMissionButtonCompletlyAnimated(Name missionId) const;

  // ---- Collected tiles ----

  Slots::MissionCollectTile* GetMissionTileCollected(Name missionId) const;
  Slots::MissionCollectTile& AddMissionTileCollected(Name missionId);
  Slots::MissionCollectTile& GetOrCreateMissionTileCollected(Name missionId);
  const Tallies* GetTilesCollectedForMission(Name missionId) const;
  const Tallies* GetPreviousTilesCollectedForMission(Name missionId) const;
  // The first addition says which tiles the mission counts; later ones add to those.
  void AddTilesCollectedToMission(Name missionId, Tallies added);
  // Undoes the last addition.
  void TakeBackTilesOfMission(Name missionId);
  // Adds to the first tally of this type and colour; colour 0 stands for any.
  static void AddTilesCollectedToTilesCollection(Tallies& tallies, int tileType, int color, int count);

 private:
  Slots::CharacterMissionAnimationProgress* FindButton(Name missionId) const;
  Slots::CharacterMissionAnimationProgress& KeptButton(Name missionId);
};

}  // namespace qv::SaveGame::Areas
