/*
 * Answers questions about missions, characters and their levels by joining the configuration with
 * the player's save, and writes the player's steps back to that save. Active missions are found by
 * going through the characters of a chapter, their levels and the missions of each level, and
 * dropping those that are not yet activated, already collected or invalid. A character's current
 * level isn't stored as such: it follows from the number of finished levels. InitComponent has to
 * run once both sources are loaded, because many methods give an empty or default result while
 * ready is false.
 */
#include "missions/MissionsDataController.h"

#include "app/PlayerSave.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "missions/MissionProgress.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Both helpers look up their source on each call instead of keeping a reference, so a replaced
// configuration or card is picked up at once.
const Missions& Configured() { return DataConf::active.missionConf; }
SaveGame::Areas::Missions& Saved() { return PlayerSave::Card().missions; }

// Keeps the order of the records, none of which may be null.
MissionsDataController::Ids IdsOf(const std::vector<MissionRecord>& missions) {
  MissionsDataController::Ids ids;
  for (const MissionRecord& mission : missions) ids.push_back(mission->id);
  return ids;
}

}  // namespace

void MissionsDataController::Describe(ClassDescription& is) { is.Named("MissionsDataController"); }

// Samples both conditions just once. If either source is loaded later, ready stays false until
// this runs again.
void MissionsDataController::InitComponent() { ready = DataConf::active.isLoaded && PlayerSave::IsLoaded(); }

// ---- The missions of a planet ----

std::vector<MissionRecord> MissionsDataController::GetActiveMissionsForChapter(Name chapter) const {
  // Progress missions come first, without a limit (0), followed by at most one collect mission for
  // each character. Completed missions are kept in both cases, so that the player can still
  // collect them. Expert missions are not selected.
  std::vector<MissionRecord> active = SelectActive(chapter, CharacterLevelMissionType::PROGRESS, false, 0);
  std::ranges::copy(SelectActive(chapter, CharacterLevelMissionType::COLLECT, false, 1),
                    std::back_inserter(active));
  return active;
}

// Gathers the missions of one kind from the characters that are active and still have a level to
// finish. With ignoreCompleted, completed missions are left out of the result. A
// maxMissionsForCharacter of 0 means no limit.
std::vector<MissionRecord> MissionsDataController::SelectActive(Name chapter, CharacterLevelMissionType kind,
                                                                bool ignoreCompleted,
                                                                int maxMissionsForCharacter) const {
  std::vector<MissionRecord> selected;
  for (Name character : GetCharacterNamesForChapter(chapter)) {
    if (!IsActiveCharacterMissions(character, chapter) ||
        IsFinishedCharacterMissionLevels(character, chapter))
      continue;
    // Counts across all levels of the character. The break below leaves just the missions of one
    // level, but the count is not reset, so later levels can't add any either. With a limit of 1,
    // a completed first mission uses up the place even if ignoreCompleted leaves it out.
    int found = 0;
    for (int level = 0; level < Configured().GetCharacterLevelsCount(character, chapter); ++level)
      for (const MissionRecord& mission : GetCharacterMissionsForLevel(character, chapter, level, true)) {
        if (mission->type != kind) continue;
        // Also count completed missions, because the player has to collect them before the next one becomes
        // active.
        if (maxMissionsForCharacter > 0 && ++found > maxMissionsForCharacter) break;
        if (!ignoreCompleted || !mission->IsCompleted()) selected.push_back(mission);
      }
  }
  return selected;
}

// The ids have the order of GetActiveMissionsForChapter, progress missions first.
MissionsDataController::Ids MissionsDataController::GetActiveMissionsIdForChapterName(Name chapter) const {
  return IdsOf(GetActiveMissionsForChapter(chapter));
}

// Builds the complete records just to count them, so avoid calling it in a tight loop.
int MissionsDataController::GetActiveMissionsForChapterCount(Name chapter) const {
  return static_cast<int>(GetActiveMissionsForChapter(chapter).size());
}

// These are the missions waiting to be collected: completed, but not yet saved as collected, since
// collected ones are no longer active.
MissionsDataController::Ids MissionsDataController::GetCompletedActiveMissionsForChapter(Name chapter) const {
  std::vector<MissionRecord> active = GetActiveMissionsForChapter(chapter);
  std::erase_if(active, [](const MissionRecord& mission) { return !mission->IsCompleted(); });
  return IdsOf(active);
}

int MissionsDataController::GetCompletedActiveMissionsForChapterCount(Name chapter) const {
  return static_cast<int>(GetCompletedActiveMissionsForChapter(chapter).size());
}

// The level index starts at 0. With onlyActiveMissions false, missions that are collected or not
// yet activated are returned too, but invalid ones are still dropped.
std::vector<MissionRecord> MissionsDataController::GetCharacterMissionsForLevel(
    Name character, Name chapter, int levelIndex, bool onlyActiveMissions) const {
  std::vector<MissionRecord> records;
  if (!ready) return records;
  for (const Mission* mission : Configured().GetCharacterMissionsForLevel(character, chapter, levelIndex)) {
    // A mission with activation level 5 becomes active as soon as level 5 is won: with level 4 as
    // the farthest, 5 > 4 skips it, and with level 5 it passes.
    if (onlyActiveMissions &&
        (mission->activationLevelNumber > FarthestLevelNumber(chapter) || IsCollectedMission(mission->id)))
      continue;
    // The plain mission lacks its character and chapter, which ErrorOf and RecordOf need, so it is
    // looked up again by id.
    const auto info = Find(mission->id);
    // ErrorOf also rejects unknown kinds, as they have no target levels. RecordOf therefore
    // doesn't return null here, and callers can use the records without a test.
    if (ErrorOf(info, DataConf::active.progression).empty()) records.push_back(RecordOf(info));
  }
  return records;
}

int MissionsDataController::GetFarthestLevelNumber(Name chapter) const {
  return FarthestLevelNumber(chapter);
}

MissionsDataController::Ids MissionsDataController::GetAllChapterNames() const {
  return Configured().GetAllChapterNames();
}

// ---- Single missions ----

Missions::MissionInfo MissionsDataController::Find(Name missionId) const {
  // The default MissionInfo tests as false, which is how callers recognise an empty id or a
  // component that isn't ready.
  return ready && !missionId.empty() ? Configured().GetMissionInfo(missionId) : Missions::MissionInfo();
}

// Unlike Find, this doesn't test ready, and unlike the lists of active missions it doesn't apply
// ErrorOf. The result is null if the lookup finds no mission.
MissionRecord MissionsDataController::GetMissionData(Name missionId) const {
  return RecordOf(Configured().GetMissionInfo(missionId));
}

CharacterLevelMissionType MissionsDataController::GetMissionType(const Mission* mission) {
  return KindOf(mission);
}

// Goes back to the configuration by id because CompletionOf needs the chapter as well as the
// mission.
float MissionsDataController::CalculateCompletedPercentageForMission(const Mission* mission) const {
  return mission ? CompletionOf(Configured().GetMissionInfo(mission->id)) : 0;
}

// An unknown mission gives an empty string, the same as a character without a name.
std::string MissionsDataController::GetCharacterNameForMissionId(Name missionId) const {
  const auto info = Find(missionId);
  return info ? info.character->characterName : "";
}

std::string MissionsDataController::GetChapterNameForMissionId(Name missionId) const {
  const auto info = Find(missionId);
  return info ? info.chapter->chapterName : "";
}

// The number comes from the character's entry for the chapter, not from the mission's own
// activationLevelNumber. It is -1 if the mission isn't found.
int MissionsDataController::GetActivationLevelForMissionId(Name missionId) const {
  const auto info = Find(missionId);
  return info ? info.chapter->levelNumberToActivate : -1;
}

// Gives -1 while the component isn't ready.
int MissionsDataController::GetMissionOrderId(Name missionId) const {
  return ready ? Configured().GetMissionOrderId(missionId) : -1;
}

std::optional<MissionActivationInfo> MissionsDataController::GetActivationDataForMissionId(
    Name missionId) const {
  const auto info = Find(missionId);
  if (!info) return std::nullopt;
  // Designated initializers must follow the order in which MissionActivationInfo declares its
  // fields, so a field moved there has to move here too.
  return MissionActivationInfo{
      .id = missionId,
      .activationLevelNumber = info.mission->activationLevelNumber,
      .activationText = info.mission->GetActivationText(),
      .m7vzActivationText = info.mission->GetM7VZActivationText(),
      .activationAudioVO = info.mission->activationAudioVO,
      .m7vzActivationAudioVO = info.mission->m7vzActivationAudioVO,
      .activationCharacterPrefabBundle = info.character->characterPrefabBundleForDialogPopUp,
      .activationCharacterPrefabName = info.character->characterPrefabNameForDialogPopUp};
}

// Filters its own copy of the ids and keeps their order. An id is dropped if its mission isn't
// found or lacks the character's prefab or the activation text.
MissionsDataController::Ids MissionsDataController::GetMissionsValidForActivation(Ids missionIds) const {
  std::erase_if(missionIds, [this](Name id) {
    const auto activation = GetActivationDataForMissionId(id);
    return !activation || !activation->CanBePresented();
  });
  return missionIds;
}

// ---- Collecting missions ----

std::optional<CollectedMissionInfo> MissionsDataController::GetCollectedMissionInfoForMissionId(
    Name missionId) const {
  const auto info = Find(missionId);
  if (!info) return std::nullopt;
  // Describes the character as it is before the mission is collected; the save is not changed by
  // this preview.
  auto collected = GetCharacterProgress(info.character->characterName, info.chapter->chapterName);
  if (!collected) return std::nullopt;
  collected->missionId = missionId;
  // After the last level there is nothing left to earn, so rewardXP stays 0 and levelUp stays
  // false.
  if (IsFinishedCharacterMissionLevels(collected->characterName, collected->chapterName)) return collected;
  collected->rewardXP = info.mission->rewardXp;
  // With 80 of 100 points, a reward of 30 reaches 110 and levels up, while 10 reaches only 90.
  // This has to be asked before SaveCollectedMissionId, because currentXP includes the rewards of
  // collected missions and would otherwise count this one twice.
  collected->levelUp = collected->currentXP + collected->rewardXP >= collected->targetXP;
  return collected;
}

// If all missions of the character are collected, the id is empty, Find rejects it and the result
// is nullopt.
std::optional<CollectedMissionInfo> MissionsDataController::GetCollectedMissionInfoForCharacterAndChapter(
    Name character, Name chapter) const {
  return GetCollectedMissionInfoForMissionId(
      GetFirstNotCollectedMissionIdForCharacterInChapter(character, chapter));
}

// Goes by the order in the configuration and doesn't check whether the mission is active or
// completed. An empty string means that none is left.
std::string MissionsDataController::GetFirstNotCollectedMissionIdForCharacterInChapter(Name character,
                                                                                       Name chapter) const {
  for (const Mission* mission : Configured().GetAllCharacterMissions(character, chapter))
    if (!IsCollectedMission(mission->id)) return mission->id;
  return "";
}

// False while not ready, so a mission then looks as if it had not been collected.
bool MissionsDataController::IsCollectedMission(Name missionId) const {
  return ready && Saved().IsMissionCollected(missionId);
}

// Collecting has two effects on later queries: the mission leaves the active lists, and its reward
// counts towards the character's level. It doesn't finish that level;
// SaveCharacterMissionCompletedXP records this separately.
void MissionsDataController::SaveCollectedMissionId(Name missionId) {
  if (!ready) return;
  Saved().SaveCollectedMissionId(missionId);
  PlayerSave::Save();
}

void MissionsDataController::SaveCharacterMissionCompletedXP(Name character, Name chapter, int experience) {
  if (!ready) return;
  // The save takes the chapter before the character, the reverse of this method's own order. Both
  // are names, so the compiler wouldn't notice a swap.
  Saved().SaveFinishedMissionLevel(chapter, character, experience);
  PlayerSave::Save();
}

// ---- Tiles ----

std::vector<CollectMissionRecord> MissionsDataController::GetActiveCollectTileMissionDatasForLevel(
    Name chapter, int levelNumber, bool ignoreCompleted) const {
  std::vector<CollectMissionRecord> inLevel;
  // The limit of 1 is applied before the level is checked. If a character's first collect mission
  // doesn't include this level, a later one that does is not returned.
  for (const MissionRecord& each :
       SelectActive(chapter, CharacterLevelMissionType::COLLECT, ignoreCompleted, 1)) {
    // The static cast is valid because SelectActive has filtered by COLLECT, and RecordOfKind
    // creates exactly this record type for such missions.
    auto mission = std::static_pointer_cast<const CharacterLevelCollectTileMissionData>(each);
    if (std::ranges::count(mission->levelTargets, levelNumber) > 0) inLevel.push_back(mission);
  }
  return inLevel;
}

// Adds the tiles of a level to each given mission. A tile type that the mission wants in any
// colour is stored under colour 0: 5 tiles of colour 3 become 5 of colour 0. If the mission wants
// colour 2, those tiles are left out.
void MissionsDataController::AddTilesCollectedToMissions(const std::vector<CollectMissionRecord>& missions,
                                                         const std::vector<CollectTileData>& tilesCollected) {
  for (const CollectMissionRecord& mission : missions) {
    SaveGame::Areas::Missions::Tallies kept;
    for (const CollectTileData& tiles : tilesCollected) {
      int color = 0;
      for (const CollectTileData& kind : mission->tileTypesToCollect)
        if (kind.tileType == tiles.tileType) color = kind.color;
      if (color == 0 || color == tiles.color) kept.push_back({tiles.tileType, color, tiles.count});
    }
    Saved().AddTilesCollectedToMission(mission->id, kept);
  }
  // Saves once after the loop instead of once for each mission.
  PlayerSave::Save();
}

// The cast gives null for an unknown id as well as for missions of another kind, so both give an
// empty list.
std::vector<CollectTileData> MissionsDataController::GetCollectedTilesForMissionId(Name missionId) const {
  const auto* mission =
      dynamic_cast<const CollectTileMission*>(Configured().GetMissionInfo(missionId).mission);
  return mission ? TilesCollectedFor(*mission) : std::vector<CollectTileData>();
}

std::vector<CollectTileData> MissionsDataController::GetRemainTilesToCollectForMissionId(
    Name missionId) const {
  const auto* mission =
      dynamic_cast<const CollectTileMission*>(Configured().GetMissionInfo(missionId).mission);
  if (!mission) return {};
  // TilesCollectedFor returns its entries in the order of tileTypesToCollect, so one index serves
  // both lists. If 10 are wanted and 4 collected, the count becomes 6.
  std::vector<CollectTileData> remaining = TilesCollectedFor(*mission);
  for (std::size_t kind = 0; kind < remaining.size(); ++kind)
    remaining[kind].count = mission->tileTypesToCollect[kind].count - remaining[kind].count;
  // Removes types with a surplus, such as 12 collected of 10. A type that is met exactly stays in
  // the list with count 0.
  std::erase_if(remaining, [](const CollectTileData& tiles) { return tiles.count < 0; });
  return remaining;
}

// ---- Characters ----

MissionsDataController::Ids MissionsDataController::GetCharacterNamesForChapter(Name chapter) const {
  // Entries without a name are dropped here, so that loops over the characters don't have to test
  // for them.
  Ids names = ready ? Configured().GetCharacterNamesForChapter(chapter) : Ids();
  std::erase(names, "");
  return names;
}

// Sorts the characters into four groups and returns them one after the other: active, next to
// join, unknown and announced. If A is active, B and C are not, and D is forced to be unknown, the
// result is A unlocked, B locked, C as "?" and D as coming soon.
std::vector<CharacterMissionsInfoData> MissionsDataController::GetCharactersInfoForChapter(
    Name chapter) const {
  using enum CharacterMissionsState;
  std::vector<CharacterMissionsInfoData> crew, next, unknown, announced;
  for (Name character : GetCharacterNamesForChapter(chapter)) {
    // Tested first, so a character that is forced to be unknown is shown as announced even if the
    // save has it as active.
    if (Configured().IsForceUnknown(character)) {
      announced.push_back(InfoOfCharacter(character, chapter, NONE));
      announced.back().nameToShow = Localization::Get("coming_soon");
    } else if (IsActiveCharacterMissions(character, chapter)) {
      crew.push_back(InfoOfCharacter(character, chapter, UNLOCKED));
    } else if (next.empty() &&
               !PlayerSave::Card().progression.IsLockedProgression(chapter, SaveGame::MAIN_TRACK)) {
      // Since next must be empty, just the first inactive character is shown as locked. In a
      // chapter that is still locked itself, nobody is.
      next.push_back(InfoOfCharacter(character, chapter, LOCKED));
    } else {
      unknown.push_back(InfoOfCharacter(character, chapter, NONE));
    }
  }
  for (const auto* group : {&next, &unknown, &announced})
    crew.insert(crew.end(), group->begin(), group->end());
  return crew;
}

// The character must be in the pool, because its entry is dereferenced without a test.
CharacterMissionsInfoData MissionsDataController::InfoOfCharacter(Name character, Name chapter,
                                                                  CharacterMissionsState state) const {
  const PoolCharacterMission& pooled = *Configured().GetPoolCharacterMission(character);
  CharacterMissionsInfoData info{.nameToShow = state == CharacterMissionsState::NONE ? "?" : character,
                                 .characterName = character,
                                 .characterKey = pooled.characterKey,
                                 .chapterName = chapter,
                                 .iconUnlocked = pooled.brivoBayUnlockedIcon,
                                 .iconLocked = pooled.brivoBayLockedIcon,
                                 .iconUnknown = pooled.brivoBayUnlockedIcon,
                                 .textForActivate = GetCharacterTextForActivate(character, chapter),
                                 .state = state};
  // Level and experience keep their default of 0 for characters that haven't joined.
  if (state != CharacterMissionsState::UNLOCKED) return info;
  // The index of the current level starts at 0, the number shown to the player at 1.
  info.level = GetCurrentCharacterMissionLevel(character, chapter) + 1;
  info.currentXP = GetCharacterCollectedXPForCurrentLevel(character, chapter);
  info.totalXP = GetTargetXPForCharacterLevel(character, chapter);
  info.infoText = IsFinishedCharacterMissionLevels(character, chapter)
                      ? Localization::Get("character_maxlevel")
                      : Localization::GetFormatted(GameNames::LEVEL_KEY, info.level);
  return info;
}

// Gives nullopt if the character has no levels in this chapter or the component isn't ready.
// Reward and level-up are left at their defaults for GetCollectedMissionInfoForMissionId to fill
// in.
std::optional<CollectedMissionInfo> MissionsDataController::GetCharacterProgress(Name character,
                                                                                 Name chapter) const {
  const ChapterMissions* all = ready ? Configured().GetCharacterChapterMissions(character, chapter) : nullptr;
  // The test for an empty list also protects back() below, which needs at least one level.
  if (!all || all->levelMissions.empty()) return std::nullopt;
  const PoolCharacterMission& pooled = *Configured().GetPoolCharacterMission(character);
  // Null after the last level. The target of that last level is then used for both numbers, so
  // with a target of 200 the progress shows 200 of 200.
  const LevelMissions* level = CurrentLevelOf(character, chapter);
  const int target = (level ? *level : all->levelMissions.back()).targetXP;
  return CollectedMissionInfo{
      .characterLevel = GetCurrentCharacterMissionLevel(character, chapter) + 1,
      .currentXP = level ? GetCharacterCollectedXPForCurrentLevel(character, chapter) : target,
      .targetXP = target,
      .characterName = pooled.characterName,
      .characterKey = pooled.characterKey,
      .chapterName = all->chapterName,
      .characterPrefabBundle = pooled.characterPrefabBundleForProgressPopUp,
      .characterPrefabName = pooled.characterPrefabNameForProgressPopUp,
      .rewards = GetCurrentRewardsForCharacterLevel(character, chapter)};
}

// Gives -1 while the component isn't ready.
int MissionsDataController::GetCharacterLevelNumberToActivate(Name character, Name chapter) const {
  return ready ? Configured().GetCharacterLevelNumberToActivate(character, chapter) : -1;
}

std::string MissionsDataController::GetCharacterTextForActivate(Name character, Name chapter) const {
  return Configured().GetCharacterTextForActivate(character, chapter);
}

// Whether a character is active depends on the save alone; reaching the level in the configuration
// isn't enough until ActivateCharacterMissions has been called.
bool MissionsDataController::IsActiveCharacterMissions(Name character, Name chapter) const {
  return ready && Saved().IsActiveCharacterMissions(chapter, character);
}

// Returns early for an active character, so that repeated calls neither activate it again nor
// write the save.
void MissionsDataController::ActivateCharacterMissions(Name character, Name chapter) {
  if (!ready || IsActiveCharacterMissions(character, chapter)) return;
  Saved().ActivateCharacterMissions(chapter, character);
  PlayerSave::Save();
}

// An unknown key or a pool entry without a name is ignored silently.
void MissionsDataController::ActivateCharacterMissionsFromCharacterKey(Name characterKey, Name chapter) {
  const PoolCharacterMission* pooled = Configured().GetPoolCharacterMissionFromCharacterKey(characterKey);
  if (pooled && !pooled->characterName.empty()) ActivateCharacterMissions(pooled->characterName, chapter);
}

// ---- Levels of characters ----

int MissionsDataController::GetCurrentCharacterMissionLevel(Name character, Name chapter) const {
  // The number of finished levels is also the index of the current one: after 2 finished levels
  // the index is 2, shown to the player as level 3. While not ready the result is -1, which is no
  // valid index.
  return ready ? Saved().GetCharacterFinishedMissionsCount(chapter, character) : -1;
}

// Callers take null to mean that the character has no level left. The pointer refers to the
// configuration, so it must not be kept beyond a reload.
const LevelMissions* MissionsDataController::CurrentLevelOf(Name character, Name chapter) const {
  return Configured().GetCharacterLevelMissions(character, chapter,
                                                GetCurrentCharacterMissionLevel(character, chapter));
}

bool MissionsDataController::IsFinishedCharacterMissionLevels(Name character, Name chapter) const {
  // Without the test of ready, the level index would be -1, and the missing level would look like
  // a finished character.
  return ready && !CurrentLevelOf(character, chapter);
}

// Adds up the rewards of the collected missions and subtracts the targets of the finished levels,
// so a surplus carries over to the next level. With 250 points earned and finished targets of 100
// and 120, 30 remain.
int MissionsDataController::GetCharacterCollectedXPForCurrentLevel(Name character, Name chapter) const {
  if (!ready) return 0;
  int earned = 0;
  for (const Mission* mission : Configured().GetAllCharacterMissions(character, chapter))
    if (IsCollectedMission(mission->id)) earned += mission->rewardXp;
  // The configuration may have changed since these levels were completed, so use its current targets for
  // them.
  for (int level = 0; level < GetCurrentCharacterMissionLevel(character, chapter); ++level)
    if (const LevelMissions* finished = Configured().GetCharacterLevelMissions(character, chapter, level))
      earned -= finished->targetXP;
  // The difference can be negative if targets were raised later: 200 points against finished
  // targets of 220 count as 0.
  return std::max(earned, 0);
}

// Distinguishes two cases without a target: -1 while not ready, and 0 after the last level.
int MissionsDataController::GetTargetXPForCharacterLevel(Name character, Name chapter) const {
  if (!ready) return -1;
  const LevelMissions* level = CurrentLevelOf(character, chapter);
  return level ? level->targetXP : 0;
}

// Looks one level past the current one, and gives 0 if the current level is the last.
int MissionsDataController::GetTargetXPForCharacterNextLevel(Name character, Name chapter) const {
  if (!ready) return -1;
  const LevelMissions* next = Configured().GetCharacterLevelMissions(
      character, chapter, GetCurrentCharacterMissionLevel(character, chapter) + 1);
  return next ? next->targetXP : 0;
}

// These are the rewards for completing the current level; after the last level the list is empty.
std::vector<MissionReward> MissionsDataController::GetCurrentRewardsForCharacterLevel(Name character,
                                                                                      Name chapter) const {
  const LevelMissions* level = CurrentLevelOf(character, chapter);
  return level ? level->rewards : std::vector<MissionReward>();
}

// Covers all levels of the character in this chapter and not just the current one. The outer index
// is the level index from 0, and a level without rewards still gets an empty list, so the
// positions stay aligned.
std::vector<std::vector<Reward>> MissionsDataController::GetRewardsForCharacterLevel(Name character,
                                                                                     Name chapter) const {
  std::vector<std::vector<Reward>> byLevel;
  if (const ChapterMissions* all =
          ready ? Configured().GetCharacterChapterMissions(character, chapter) : nullptr)
    for (const LevelMissions& level : all->levelMissions)
      byLevel.push_back(AsRewards(level.rewards, chapter));
  return byLevel;
}

// ---- What the player has been shown ----

bool MissionsDataController::IsProcessedActiveMission(Name missionId) const {
  return ready && Saved().IsProcessedActiveMission(missionId);
}

// Remembers that the new mission has been dealt with. This is separate from the completed and
// collected marks, which have their own calls.
void MissionsDataController::SaveProcessedActiveMissionId(Name missionId) {
  if (!ready) return;
  Saved().SaveProcessedActiveMissionId(missionId);
  PlayerSave::Save();
}

bool MissionsDataController::IsProcessedCompletedMission(Name missionId) const {
  return ready && Saved().IsProcessedCompletedMission(missionId);
}

// Marks the completion as dealt with, but doesn't collect the mission, so it stays among the
// active ones.
void MissionsDataController::SaveProcessedCompletedMissionId(Name missionId) {
  if (!ready) return;
  Saved().SaveProcessedCompletedMissionId(missionId);
  PlayerSave::Save();
}

// The save expects chapter, character and mission, while this method takes the character first.
void MissionsDataController::SaveCharacterMissionDialogueShowed(Name character, Name chapter,
                                                                Name missionId) {
  if (!ready) return;
  Saved().SaveDialogueShown(chapter, character, missionId);
  PlayerSave::Save();
}

// Stores the completion as it is at this moment, not the value that the button last drew. Call it
// before further progress is made if the two should agree.
void MissionsDataController::SaveAnimatedButtonMissionId(Name missionId) {
  if (!ready) return;
  const auto info = Find(missionId);
  // Nothing is saved for an unknown mission, because its completion can't be calculated.
  if (!info) return LogError("Failed to save MissionButton animation progress, missionId: {}", missionId);
  Saved().SaveAnimatedButtonMissionId(missionId, CompletionOf(info));
  PlayerSave::Save();
}

// Asks the save without testing ready, so the player's card has to be available.
bool MissionsDataController::GetIfAppearedAnimHasPlayedForMissionId(Name missionId) const {
  return Saved().GetOrCreateCharacterMissionAnimationProgress(missionId).hasShownInitialAppear;
}

void MissionsDataController::SaveHasPlayedInitialAnimationForMissionId(Name missionId) {
  if (!ready) return;
  Saved().SavePlayerAppearAnimatioForMissionId(missionId);
  PlayerSave::Save();
}

// Takes the chapter before the character, unlike the methods above that take both. A character
// without an entry in the save counts as not shown.
bool MissionsDataController::IsCharacterUnlockedInAlbum(Name chapter, Name character) const {
  const auto* slot = Saved().GetCharacterChapterMission(chapter, character);
  return slot && slot->wasUnlockedInAlbum;
}

// Separate from the unlocked mark, so the album can tell whether it has shown each of the two
// states.
bool MissionsDataController::IsCharacterLockedInAlbum(Name chapter, Name character) const {
  const auto* slot = Saved().GetCharacterChapterMission(chapter, character);
  return slot && slot->wasLockedInAlbum;
}

// Doesn't test ready, unlike the other methods that save a mission's state. From then on
// GetNumberOfNotSeenUnlockedCharacters leaves this character out for the chapter.
void MissionsDataController::SaveCharacterUnlockedInAlbum(Name chapter, Name character) {
  Saved().SaveCharacterUnlockedInAlbum(chapter, character);
  PlayerSave::Save();
}

void MissionsDataController::SaveCharacterLockedInAlbum(Name chapter, Name character) {
  Saved().SaveCharacterLockedInAlbum(chapter, character);
  PlayerSave::Save();
}

// Adds 1 for each active character that the album hasn't shown as unlocked, chapter by chapter, so
// a character active in two chapters can count twice. Characters that are forced to be unknown
// don't count, as the player sees them only as announced.
int MissionsDataController::GetNumberOfNotSeenUnlockedCharacters() const {
  int unseen = 0;
  for (Name chapter : GetAllChapterNames())
    for (Name character : GetCharacterNamesForChapter(chapter))
      unseen += IsActiveCharacterMissions(character, chapter) && !Configured().IsForceUnknown(character) &&
                !IsCharacterUnlockedInAlbum(chapter, character);
  return unseen;
}

// ---- Kept in memory only ----

int MissionsDataController::GetLastLevelNumberGoneByMissionId(Name missionId) const {
  // Gives -1 for a mission that has no level recorded since this component was created.
  const auto known = lastLevelNumberGoneByMissionId.find(missionId);
  return known == lastLevelNumberGoneByMissionId.end() ? -1 : known->second;
}

void MissionsDataController::SetLastLevelNumberGoneByMissionId(Name missionId, int levelNumber) {
  lastLevelNumberGoneByMissionId[missionId] = levelNumber;
}

// Replaces the chapter's previous list. The records are snapshots, so their progress doesn't
// follow later changes to the save until a new list is set.
void MissionsDataController::SetCachedActiveMissions(Name chapter, std::vector<MissionRecord> missions) {
  activeMissionsByChapter[chapter] = std::move(missions);
}

// Returns a copy of the list that shares the records. An empty result can mean that nothing was
// cached or that the cached list was empty.
std::vector<MissionRecord> MissionsDataController::GetCachedActiveMissions(Name chapter) const {
  const auto known = activeMissionsByChapter.find(chapter);
  return known == activeMissionsByChapter.end() ? std::vector<MissionRecord>() : known->second;
}

}  // namespace qv
