#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// The player's progress in the characters' missions. The case of names and of the ids of tile-collecting
// missions is ignored unless stated otherwise. Functions that return a pointer return null if nothing is
// found.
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
  // The case of the chapter's name matters.
  bool IsActiveCharacterMissions(Name chapter, Name character) const;

  void SaveFinishedMissionLevel(Name chapter, Name character, int experience);
  const std::vector<int>* GetCharacterLevelsAchievedXP(Name chapter, Name character) const;
  int GetCharacterCurrentAchievedXP(Name chapter, Name character) const;
  int GetCharacterFinishedMissionsCount(Name chapter, Name character) const;

  void SaveDialogueShown(Name chapter, Name character, Name missionId);
  const Ids* GetCharacterDialoguesShownIds(Name chapter, Name character) const;

  void SaveCharacterUnlockedInAlbum(Name chapter, Name character);
  void SaveCharacterLockedInAlbum(Name chapter, Name character);
  // Ignores the chapter and returns the value stored for the first one in the character's list. The case of
  // the character's name matters.
  bool IsCharacterUnlockedInBrivoBay(Name character, Name chapter) const;

  // ---- Missions: reward collected, announced as new, announced as completed ----

  const Ids& GetCollectedMissionIds() const { return Record().collectedMissionIds; }
  bool IsMissionCollected(Name id) const { return Contains(GetCollectedMissionIds(), id); }
  void SaveCollectedMissionId(Name id) { AddOnce(Record().collectedMissionIds, id); }

  const Ids& GetProcessedActiveMissionIds() const { return Record().processedActiveMissionIds; }
  bool IsProcessedActiveMission(Name id) const { return Contains(GetProcessedActiveMissionIds(), id); }
  void SaveProcessedActiveMissionId(Name id) { AddOnce(Record().processedActiveMissionIds, id); }

  const Ids& GetProcessedCompletedMissionIds() const { return Record().processedCompletedMissionIds; }
  bool IsProcessedCompletedMission(Name id) const { return Contains(GetProcessedCompletedMissionIds(), id); }
  void SaveProcessedCompletedMissionId(Name id) { AddOnce(Record().processedCompletedMissionIds, id); }

  // ---- Animations of the mission buttons ----

  const std::vector<Slots::CharacterMissionAnimationProgress>& GetAnimatedButtonMissionProgress() const {
    return Record().characterMissionsAnimationProgress;
  }
  // Returns a copy of the mission's state, or the defaults if no state is stored. Despite its name, this
  // function stores nothing.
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
  // Adds tiles to a mission. The first call determines which tiles are counted; later calls only increase
  // those counts.
  void AddTilesCollectedToMission(Name missionId, Tallies added);
  // Undoes the last call of AddTilesCollectedToMission.
  void TakeBackTilesOfMission(Name missionId);
  // Increases the first count with this tile type and colour. Colour 0 matches any colour.
  static void AddTilesCollectedToTilesCollection(Tallies& tallies, int tileType, int color, int count);

 private:
  Slots::CharacterMissionAnimationProgress* FindButton(Name missionId) const;
  Slots::CharacterMissionAnimationProgress& FindOrAddButton(Name missionId);
};

}  // namespace qv::SaveGame::Areas
