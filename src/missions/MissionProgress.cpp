/*
 * Turns a configured mission and the player's save into progress figures, display records and
 * validity messages. AsKind tests the concrete class of the mission, and the answer picks the
 * formula in CompletionOf, the record type in RecordOfKind and the levels that ErrorOf checks.
 * RecordOf ties these together: RecordOfKind builds the part special to the kind, then the shared
 * fields are filled in. Nothing is cached here, so a result reflects the save at the moment of the
 * call.
 */
#include "missions/MissionProgress.h"

#include "app/PlayerSave.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/config/DataConf.h"
#include "platform/describe/EnumNames.h"

namespace qv {

namespace {

// A null mission gives null, as dynamic_cast does, so callers can chain these tests without
// checking first.
template <class Kind>
const Kind* AsKind(const Mission* mission) {
  return dynamic_cast<const Kind*>(mission);
}

// Returns the levels that haven't been won with more than one star yet.
std::vector<int> NotMastered(const std::string& chapter, std::vector<int> numbers) {
  // Works on its own copy, so the configured list stays whole. Level numbers start at 1 but the
  // save counts from 0, hence number - 1. A level without a result stays in the list.
  std::erase_if(numbers, [&](int number) {
    const auto* result =
        PlayerSave::Card().progression.GetLevelInfo(chapter, SaveGame::MAIN_TRACK, number - 1);
    return result && result->stars > 1;
  });
  return numbers;
}

float FractionOf(int part, int whole) { return static_cast<float>(part) / static_cast<float>(whole); }

// Measures the way from the activation level to the target. With activation 5 and target 10,
// having won level 7 gives (7 - 5) / (10 - 5) = 0.4, and level 12 gives 1.4.
float FractionDone(const ProgressMission& mission, const std::string& chapter) {
  const int begin = std::max(mission.activationLevelNumber, 0);
  const int farthest = FarthestLevelNumber(chapter);
  // A target at or below the start would make the divisor zero or negative, so the mission is then
  // either done or not, with nothing in between.
  if (mission.targetLevelNumber <= begin) return farthest >= mission.targetLevelNumber ? 1 : 0;
  return FractionOf(farthest - begin, mission.targetLevelNumber - begin);
}

// With 4 target levels of which 1 is left, this gives 3 / 4 = 0.75. An empty list gives 0 instead
// of dividing by zero.
float FractionDone(const ExpertMission& mission, const std::string& chapter) {
  const int all = static_cast<int>(mission.targetLevelNumbers.size());
  const int left = static_cast<int>(NotMastered(chapter, mission.targetLevelNumbers).size());
  return all > 0 ? FractionOf(all - left, all) : 0;
}

// Averages the types of tile, each capped at 1 so that a surplus of one can't make up for another.
// Wanting 10 and 20 with 15 and 5 collected gives (1 + 0.25) / 2 = 0.625. Both lists share an
// index, which relies on TilesCollectedFor keeping the order of tileTypesToCollect.
float FractionDone(const CollectTileMission& mission) {
  const std::vector<CollectTileData> collected = TilesCollectedFor(mission);
  float sum = 0;
  for (std::size_t kind = 0; kind < collected.size(); ++kind)
    if (const int wanted = mission.tileTypesToCollect[kind].count)
      sum += std::min(FractionOf(collected[kind].count, wanted), 1.0f);
  return collected.empty() ? 0 : sum / static_cast<float>(collected.size());
}

std::shared_ptr<CharacterLevelMissionData> RecordOfKind(const Mission* mission, const std::string& chapter) {
  if (const auto* progress = AsKind<ProgressMission>(mission)) {
    auto record = std::make_shared<CharacterLevelProgressMissionData>();
    record->levelTarget = progress->targetLevelNumber;
    return record;
  }
  if (const auto* expert = AsKind<ExpertMission>(mission)) {
    auto record = std::make_shared<CharacterLevelExpertMissionData>();
    record->levelTargets = expert->targetLevelNumbers;
    record->remainlevelTargets = NotMastered(chapter, expert->targetLevelNumbers);
    return record;
  }
  const auto* collect = AsKind<CollectTileMission>(mission);
  if (!collect) return nullptr;
  auto record = std::make_shared<CharacterLevelCollectTileMissionData>();
  record->levelTargets = collect->targetLevelNumbers;
  record->levelNumbersToGo = NotMastered(chapter, collect->targetLevelNumbers);
  // When no level is left to master, all target levels are offered again, because completion
  // depends on tiles and not on stars.
  if (record->levelNumbersToGo.empty()) record->levelNumbersToGo = collect->targetLevelNumbers;
  for (const CollectTileConfig& kind : collect->tileTypesToCollect)
    record->tileTypesToCollect.emplace_back(kind.tileType, kind.color, kind.count).icon = kind.icon;
  record->tileTypesCollected = TilesCollectedFor(*collect);
  // Without an earlier tally the list stays empty, so it can't be indexed in step with
  // tileTypesToCollect.
  if (const auto* before = PlayerSave::Card().missions.GetPreviousTilesCollectedForMission(mission->id))
    for (const auto& tally : *before)
      record->previousTileTypesCollected.emplace_back(tally.tileType, tally.color, tally.count);
  return record;
}

// An empty result, as for null or an unknown kind, makes ErrorOf reject the mission.
std::vector<int> TargetLevelsOf(const Mission* mission) {
  if (const auto* progress = AsKind<ProgressMission>(mission)) return {progress->targetLevelNumber};
  if (const auto* expert = AsKind<ExpertMission>(mission)) return expert->targetLevelNumbers;
  if (const auto* collect = AsKind<CollectTileMission>(mission)) return collect->targetLevelNumbers;
  return {};
}

}  // namespace

CharacterLevelMissionType KindOf(const Mission* mission) {
  using enum CharacterLevelMissionType;
  if (AsKind<ProgressMission>(mission)) return PROGRESS;
  if (AsKind<ExpertMission>(mission)) return EXPERT;
  return AsKind<CollectTileMission>(mission) ? COLLECT : NONE;
}

// Turns the save's index, which counts from 0, into a level number: index 4 is level 5.
int FarthestLevelNumber(const std::string& chapter) {
  return PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 1;
}

// The chapter must be set for progress and expert missions, whose results are looked up by
// chapter. A null mission gives 0.
float CompletionOf(const Missions::MissionInfo& info) {
  if (const auto* progress = AsKind<ProgressMission>(info.mission))
    return FractionDone(*progress, info.chapter->chapterName);
  if (const auto* expert = AsKind<ExpertMission>(info.mission))
    return FractionDone(*expert, info.chapter->chapterName);
  const auto* collect = AsKind<CollectTileMission>(info.mission);
  return collect ? FractionDone(*collect) : 0;
}

std::vector<CollectTileData> TilesCollectedFor(const CollectTileMission& mission) {
  const auto* tallies = PlayerSave::Card().missions.GetTilesCollectedForMission(mission.id);
  std::vector<CollectTileData> collected;
  for (const CollectTileConfig& kind : mission.tileTypesToCollect) {
    CollectTileData& entry = collected.emplace_back(kind.tileType, kind.color, 0);
    entry.icon = kind.icon;
    // The entry stays at 0, so the result matches tileTypesToCollect in length and order even
    // before the first tile is collected.
    if (!tallies) continue;
    // If the mission wants colour 0, the tile type alone decides; otherwise the colour must match
    // too.
    const auto tally = std::ranges::find_if(*tallies, [&](const auto& each) {
      return each.tileType == kind.tileType && (kind.color == 0 || each.color == kind.color);
    });
    if (tally != tallies->end()) entry.count = tally->count;
  }
  return collected;
}

MissionRecord RecordOf(const Missions::MissionInfo& info) {
  const auto record = info ? RecordOfKind(info.mission, info.chapter->chapterName) : nullptr;
  if (!record) return nullptr;
  const auto& saved = PlayerSave::Card().missions;
  record->id = info.mission->id;
  record->description = info.mission->GetDescription();
  record->icon = info.character->mapIcon;
  record->chapterName = info.chapter->chapterName;
  record->characterName = info.character->characterName;
  // The save holds the number of finished levels, so 2 finished means that the character is
  // working on level 3.
  record->characterLevel =
      saved.GetCharacterFinishedMissionsCount(record->chapterName, record->characterName) + 1;
  record->type = KindOf(info.mission);
  record->rewardXP = info.mission->rewardXp;
  record->percentagePrevious =
      saved.GetOrCreateCharacterMissionAnimationProgress(record->id).actualPercentageProgress;
  record->percentageCompleted = CompletionOf(info);
  return record;
}

// Reports the first problem found. The order matters: info is tested before its members are read,
// and the levels are checked for every kind before the rules for tiles.
std::string ErrorOf(const Missions::MissionInfo& info, const Progression& journey) {
  if (!info || info.mission->id.empty()) return "missing id";
  if (info.character->characterName.empty()) return "missing character name";

  const std::string& chapter = info.chapter->chapterName;
  const std::vector<int> levels = TargetLevelsOf(info.mission);
  if (levels.empty()) return "missing level";
  for (int level : levels)
    if (level < 1 || level > journey.GetNodeCount(chapter))
      return Format("{} has no level {}", chapter, level);

  const auto* collect = AsKind<CollectTileMission>(info.mission);
  if (!collect) return "";
  // Levels only support one type of mission tile, which has no colour.
  const int missionTile = TileTypeAsset::Get().GetTileByName("MissionTile");
  // Must come before front(), which is undefined for an empty list.
  if (collect->tileTypesToCollect.size() != 1) return "expected exactly one type of tile";
  const CollectTileConfig& kind = collect->tileTypesToCollect.front();
  if (kind.tileType != missionTile)
    return Format("levels never drop tile {} for missions, only {}", kind.tileType, missionTile);
  if (kind.color != 0) return "tiles of missions must have colour 0";
  return kind.count < 1 ? "the number of tiles must be at least 1" : "";
}

// Keeps the order of the rewards. The family is passed on as the text of its enum name.
std::vector<Reward> AsRewards(const std::vector<MissionReward>& rewards, const std::string& chapter) {
  std::vector<Reward> given;
  for (const MissionReward& each : rewards)
    given.push_back({each.name, each.quantity, NameOf(each.family), chapter});
  return given;
}

}  // namespace qv
