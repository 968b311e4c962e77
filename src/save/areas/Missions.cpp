/*
 * Finds, creates and updates the mission records in the save. Character data is nested: a
 * character's slot holds chapter slots, and these hold the experience, dialogues and album flags.
 * Functions that save something create the missing slots on the way, while the getters leave the
 * record unchanged and report null, 0 or false for unknown names. Button animations and collected
 * tiles are separate lists keyed by mission id, and the tiles also keep one earlier state for
 * undoing.
 */
#include "save/areas/Missions.h"

#include <numeric>

#include "platform/base/ToLower.h"

namespace qv::SaveGame::Areas {

using namespace Slots;

namespace {

// Returns the first match, so if several slots share a name, the later ones are not reached. An
// empty name matches nothing, not even a slot whose own name is empty. For example, "ANNA" finds a
// slot named "Anna".
template <class Slot>
Slot* FirstNamedInAnyCase(std::deque<Slot>& slots, std::string Slot::*name, const std::string& wanted) {
  const std::string small = ToLower(wanted);
  for (Slot& slot : slots)
    if (!wanted.empty() && ToLower(slot.*name) == small) return &slot;
  return nullptr;
}

// Appends without looking for an existing slot, so callers that want one slot per name have to
// search first, as the GetOrCreate functions do. Appending to a deque leaves references to its
// other elements valid, so slots handed out earlier can still be used.
template <class Slot>
Slot& AddNamed(std::deque<Slot>& slots, std::string Slot::*name, const std::string& given) {
  Slot& slot = slots.emplace_back();
  slot.*name = given;
  return slot;
}

}  // namespace

CharacterMissionSlot* Missions::GetCharacterMission(Name character) const {
  return FirstNamedInAnyCase(Record().charactersMissions, &CharacterMissionSlot::characterName, character);
}

CharacterMissionSlot& Missions::AddCharacterMission(Name character) {
  return AddNamed(Record().charactersMissions, &CharacterMissionSlot::characterName, character);
}

CharacterMissionSlot& Missions::GetOrCreateCharacterMission(Name character) {
  CharacterMissionSlot* known = GetCharacterMission(character);
  return known ? *known : AddCharacterMission(character);
}

CharacterChapterMissionSlot* Missions::GetCharacterChapterMission(Name chapter, Name character) const {
  CharacterMissionSlot* known = GetCharacterMission(character);
  return known ? FirstNamedInAnyCase(known->chapters, &CharacterChapterMissionSlot::chapterName, chapter)
               : nullptr;
}

// Takes the character before the chapter, unlike most functions here. Both are strings, so the
// compiler does not notice swapped arguments. A missing character is created first.
CharacterChapterMissionSlot& Missions::AddCharacterChapterMission(Name character, Name chapter) {
  return AddNamed(GetOrCreateCharacterMission(character).chapters, &CharacterChapterMissionSlot::chapterName,
                  chapter);
}

CharacterChapterMissionSlot& Missions::GetOrCreateCharacterChapterMission(Name chapter, Name character) {
  CharacterChapterMissionSlot* known = GetCharacterChapterMission(chapter, character);
  return known ? *known : AddCharacterChapterMission(character, chapter);
}

void Missions::ActivateCharacterMissions(Name chapter, Name character) {
  GetOrCreateCharacterMission(character).activeChapters.push_back(chapter);
}

bool Missions::IsActiveCharacterMissions(Name chapter, Name character) const {
  const CharacterMissionSlot* known = GetCharacterMission(character);
  return known && Contains(known->activeChapters, chapter);
}

// Appends one entry per call. The entries serve both as the experience total and as the number of
// finished missions, so saving the same level twice counts twice in both.
void Missions::SaveFinishedMissionLevel(Name chapter, Name character, int experience) {
  GetOrCreateCharacterChapterMission(chapter, character).levelsAchievedXP.push_back(experience);
}

const std::vector<int>* Missions::GetCharacterLevelsAchievedXP(Name chapter, Name character) const {
  const CharacterChapterMissionSlot* known = GetCharacterChapterMission(chapter, character);
  return known ? &known->levelsAchievedXP : nullptr;
}

int Missions::GetCharacterCurrentAchievedXP(Name chapter, Name character) const {
  const std::vector<int>* levels = GetCharacterLevelsAchievedXP(chapter, character);
  // The start value 0LL makes accumulate add in long long; with a plain 0 the sum could overflow
  // int before Saturated sees it. Entries of 100 and 50 give 150.
  return levels ? Saturated(std::accumulate(levels->begin(), levels->end(), 0LL)) : 0;
}

int Missions::GetCharacterFinishedMissionsCount(Name chapter, Name character) const {
  const std::vector<int>* levels = GetCharacterLevelsAchievedXP(chapter, character);
  return levels ? static_cast<int>(levels->size()) : 0;
}

void Missions::SaveDialogueShown(Name chapter, Name character, Name missionId) {
  GetOrCreateCharacterChapterMission(chapter, character).dialoguesShownId.push_back(missionId);
}

const Missions::Ids* Missions::GetCharacterDialoguesShownIds(Name chapter, Name character) const {
  const CharacterChapterMissionSlot* known = GetCharacterChapterMission(chapter, character);
  return known ? &known->dialoguesShownId : nullptr;
}

void Missions::SaveCharacterUnlockedInAlbum(Name chapter, Name character) {
  GetOrCreateCharacterChapterMission(chapter, character).wasUnlockedInAlbum = true;
}

// Locked and unlocked are separate flags. Setting one does not clear the other.
void Missions::SaveCharacterLockedInAlbum(Name chapter, Name character) {
  GetOrCreateCharacterChapterMission(chapter, character).wasLockedInAlbum = true;
}

bool Missions::IsCharacterUnlockedInBrivoBay(Name character, Name) const {
  // A slot without chapters is passed over, which also keeps front() from being called on an empty
  // list.
  for (const CharacterMissionSlot& slot : Record().charactersMissions)
    if (slot.characterName == character && !slot.chapters.empty())
      return slot.chapters.front().wasUnlockedInBrivoBay;
  return false;
}

CharacterMissionAnimationProgress* Missions::FindButton(Name missionId) const {
  return FirstWith(Record().characterMissionsAnimationProgress,
                   &CharacterMissionAnimationProgress::animatedButtonMissionId, missionId);
}

// Searches again after adding, because push_back may move the vector's elements and only a fresh
// lookup gives a valid address. For the same reason, the returned reference should not be kept
// while other buttons are added.
CharacterMissionAnimationProgress& Missions::FindOrAddButton(Name missionId) {
  if (!FindButton(missionId)) Record().characterMissionsAnimationProgress.push_back({missionId});
  return *FindButton(missionId);
}

CharacterMissionAnimationProgress Missions::GetOrCreateCharacterMissionAnimationProgress(
    Name missionId) const {
  // Changing the returned copy does not affect the save. Use the Save functions below for that.
  const CharacterMissionAnimationProgress* known = FindButton(missionId);
  return known ? *known : CharacterMissionAnimationProgress{missionId};
}

void Missions::SaveAnimatedButtonMissionId(Name missionId, float progress) {
  FindOrAddButton(missionId).actualPercentageProgress = progress;
}

void Missions::SavePlayerAppearAnimatioForMissionId(Name missionId) {
  FindOrAddButton(missionId).hasShownInitialAppear = true;
}

// Progress is a fraction, so 1 means complete and 0.99 does not count. A mission without stored
// progress gives false.
bool Missions::IsMissionButtonCompletlyAnimated(Name missionId) const {
  return std::ranges::any_of(GetAnimatedButtonMissionProgress(), [&](const auto& button) {
    return button.animatedButtonMissionId == missionId && button.actualPercentageProgress >= 1;
  });
}

MissionCollectTile* Missions::GetMissionTileCollected(Name missionId) const {
  return FirstNamedInAnyCase(Record().missionsTilesCollected, &MissionCollectTile::missionId, missionId);
}

MissionCollectTile& Missions::AddMissionTileCollected(Name missionId) {
  return AddNamed(Record().missionsTilesCollected, &MissionCollectTile::missionId, missionId);
}

MissionCollectTile& Missions::GetOrCreateMissionTileCollected(Name missionId) {
  MissionCollectTile* known = GetMissionTileCollected(missionId);
  return known ? *known : AddMissionTileCollected(missionId);
}

const Missions::Tallies* Missions::GetTilesCollectedForMission(Name missionId) const {
  const MissionCollectTile* known = GetMissionTileCollected(missionId);
  return known ? &known->tilesCollected : nullptr;
}

// Null until tiles have been added to the mission for the first time. After that first addition
// the result is an empty list, not null.
const Missions::Tallies* Missions::GetPreviousTilesCollectedForMission(Name missionId) const {
  const MissionCollectTile* known = GetMissionTileCollected(missionId);
  return known && known->previousTilesCollected ? &*known->previousTilesCollected : nullptr;
}

void Missions::AddTilesCollectedToMission(Name missionId, Tallies added) {
  MissionCollectTile& mission = GetOrCreateMissionTileCollected(missionId);
  // The copy has to be made before the counts change, because TakeBackTilesOfMission restores it.
  // Each call overwrites the previous copy, so only one addition can be undone.
  mission.previousTilesCollected = mission.tilesCollected;
  // The first list is taken over whole and decides which tiles are counted. If a mission starts
  // with a count of 3 for one tile and 4 more are added, it holds 7 and the earlier state holds 3.
  if (mission.tilesCollected.empty()) {
    mission.tilesCollected = std::move(added);
    return;
  }
  // A tally without a matching entry is dropped here; no new entry is added.
  for (const CollectTileSlot& tally : added)
    AddTilesCollectedToTilesCollection(mission.tilesCollected, tally.tileType, tally.color, tally.count);
}

// The earlier state is kept after restoring, so a second call in a row changes nothing more. After
// undoing the first addition the list is empty again, and the next addition decides anew which
// tiles are counted.
void Missions::TakeBackTilesOfMission(Name missionId) {
  MissionCollectTile* known = GetMissionTileCollected(missionId);
  if (known && known->previousTilesCollected) known->tilesCollected = *known->previousTilesCollected;
}

// Only the first match grows. With entries for type 3 in colours 1 and 2, passing colour 2
// increases the second entry, and passing colour 0 increases the first.
void Missions::AddTilesCollectedToTilesCollection(Tallies& tallies, int tileType, int color, int count) {
  auto tally = std::ranges::find_if(tallies, [&](const CollectTileSlot& each) {
    return each.tileType == tileType && (color == 0 || each.color == color);
  });
  if (tally != tallies.end()) tally->count = Saturated(0LL + tally->count + count);
}

}  // namespace qv::SaveGame::Areas
