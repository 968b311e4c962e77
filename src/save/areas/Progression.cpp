/*
 * Stores level results and timed gates per chapter and track, and works out stars, the next level
 * and remaining waits from them. Results lie in a list indexed by level without gaps, and the
 * range checks depend on that. Functions that change a track usually go through GetOrAdd, which
 * creates it when missing, while lookups report -1, null or nothing for an unknown one. Gate times
 * are read through GetGatesFromChapter, which also shortens waits that are too long.
 */
#include "save/areas/Progression.h"

#include "core/texts/TimeTexts.h"
#include "data/config/DataConf.h"
#include "data/levels/LevelDataController.h"

namespace qv::SaveGame::Areas {

using Slots::GateWithSkipSlot;
using Slots::LevelSlot;
using Slots::ProgressionSlot;

namespace {

// Uses only the first character, so "3_bridge" gives 3 and "12" gives 1. Names that do not start
// with a digit give -1 and sort before the others.
int OrderOfGate(const std::string& gate) {
  return gate.empty() || gate[0] < '0' || gate[0] > '9' ? -1 : gate[0] - '0';
}

}  // namespace

std::vector<std::string> Progression::GetProgressionNames() const {
  std::vector<std::string> names;
  for (const auto& [chapter, progressions] : Record()) names.push_back(chapter);
  return names;
}

ProgressionSlot* Progression::GetProgression(Name chapter, Name key) const {
  auto* progressions = ValueAt(Record(), chapter);
  return progressions ? FirstWith(*progressions, &ProgressionSlot::name, key) : nullptr;
}

// beginsLocked only matters when the track is created. A track that already exists keeps its lock
// state.
ProgressionSlot& Progression::GetOrAdd(Name chapter, Name key, bool beginsLocked) {
  if (ProgressionSlot* known = GetProgression(chapter, key)) return *known;
  return MakeValueAt(Record(), chapter).emplace_back(ProgressionSlot{key, beginsLocked, {}, {}});
}

bool Progression::AddProgression(Name chapter, Name key) {
  const bool isNew = !ExistProgression(chapter, key);
  if (isNew)
    GetOrAdd(chapter, key, false);
  else
    OnUpdatedProgression();
  return isNew;
}

bool Progression::LockProgression(Name chapter, Name key, bool isLocked) {
  GetOrAdd(chapter, key, true).isLocked = isLocked;
  return true;
}

// Not const, because asking about an unknown track adds it to the save as locked.
bool Progression::IsLockedProgression(Name chapter, Name key) {
  return GetOrAdd(chapter, key, true).isLocked;
}

int Progression::FarthestLevelFinished(Name chapter, Name key) const {
  const ProgressionSlot* progression = GetProgression(chapter, key);
  return progression ? progression->FarthestLevelFinished() : -1;
}

const LevelSlot* Progression::GetLevelInfo(Name chapter, Name key, int level) const {
  // An unknown track has -1 as its farthest level, so this check also ensures that GetProgression
  // below does not return null.
  if (level < 0 || level > FarthestLevelFinished(chapter, key)) return nullptr;
  return &GetProgression(chapter, key)->levels[static_cast<std::size_t>(level)];
}

bool Progression::AddOrUpdateProgression(Name chapter, Name key, int level, int stars, int score) {
  std::vector<LevelSlot>& results = GetOrAdd(chapter, key, false).levels;
  // Levels have to be added in order. With results for levels 0 to 2, level 1 is overwritten,
  // level 3 is appended and level 4 is refused, since it would leave a gap.
  if (level < 0 || level > std::ssize(results)) return false;
  if (level == std::ssize(results)) results.emplace_back();
  results[static_cast<std::size_t>(level)] = {stars, score};
  OnUpdatedProgression();
  return true;
}

int Progression::GetStarsAchievedUntilLevel(Name chapter, Name key, int level) const {
  long long stars = 0;
  // The level itself is included. Starting no higher than the farthest finished level keeps
  // GetLevelInfo from returning null. Stars of 3, 2 and 1 give 5 up to level 1.
  for (int i = std::min(level, FarthestLevelFinished(chapter, key)); i >= 0; --i)
    stars += GetLevelInfo(chapter, key, i)->stars;
  return Saturated(stars);
}

int Progression::GetStarsAchievedUntilFarthestLevel(Name chapter, Name key) const {
  return GetStarsAchievedUntilLevel(chapter, MAIN_TRACK, FarthestLevelFinished(chapter, key));
}

// Looks up the place after the farthest finished level. If that place is past the chapter's last
// node or has no level data, the farthest finished level is returned again. With level 4 finished
// at index 4, a chapter of 10 nodes leads to place 5, but one of 5 nodes stays at 4.
NextLevel Progression::GetNextLevelFromChapter(Name chapter) const {
  const int farthest = FarthestLevelFinished(chapter, MAIN_TRACK);
  if (farthest < 0) return {};
  const auto finished = LevelDataController::GetMinimumInfoCoreMemory(levels(), chapter, farthest);
  const int place = finished ? Saturated(finished->index + 1LL) : farthest + 1;
  if (place >= DataConf::active.progression.GetNodeCount(chapter)) return {farthest};
  const auto next = LevelDataController::GetMinimumInfoCoreMemory(levels(), chapter, place);
  return next ? NextLevel{next->index, next->isBlocked} : NextLevel{farthest};
}

// Returns the first finished level below the limit that has exactly one star. A result equal to
// the limit means that there is none.
int Progression::GetFirstExpertLevel(Name chapter, int limit) const {
  for (int level = 0; level < limit && level <= FarthestLevelFinished(chapter, MAIN_TRACK); ++level)
    if (GetLevelInfo(chapter, MAIN_TRACK, level)->stars == 1) return level;
  return limit;
}

// Finds the first gate whose order is greater than the given one, or -1. For gates "0a", "1b" and
// "2c", order 0 gives index 1.
int Progression::GetIndexGateFromOrder(const std::vector<std::string>& gates, int order) {
  auto gate = std::ranges::find_if(gates, [order](Name each) { return OrderOfGate(each) > order; });
  return gate == gates.end() ? -1 : static_cast<int>(gate - gates.begin());
}

// If several gates share the highest order, the first one wins. An empty list gives 0, so check
// for that before using the result as an index.
int Progression::GetLastIndexGate(const std::vector<std::string>& gates) {
  return static_cast<int>(std::ranges::max_element(gates, {}, OrderOfGate) - gates.begin());
}

// timeToUnlock is in minutes, so 30 becomes 1800 seconds. A level without data uses the default of
// LevelSummary.
UtcTime Progression::EndOfWaitFromNow(Name chapter, int level) const {
  const int minutes = LevelDataController::GetMinimumInfoCoreMemory(levels(), chapter, level)
                          .value_or(LevelSummary())
                          .timeToUnlock;
  return Now() + std::chrono::seconds(Saturated(minutes * 60LL));
}

// Appends a gate without checking for an existing one, and lookups use the first match. Call
// ExistTimeForAGate beforehand to see whether a wait has already been started.
UtcTime Progression::StartTimeForAGate(Name chapter, Name key, int level) {
  const UtcTime end = EndOfWaitFromNow(chapter, level);
  GetOrAdd(chapter, key, true).gatesWithSkip.push_back({level, end});
  return end;
}

// A gate whose time has passed is still returned. It stays in the list until RemoveGate is called.
std::optional<UtcTime> Progression::ExistTimeForAGate(Name chapter, Name key, int level) const {
  const auto* gates = GetGatesFromChapter(chapter, key);
  const GateWithSkipSlot* gate = gates ? FirstWith(*gates, &GateWithSkipSlot::levelIndex, level) : nullptr;
  return gate ? std::optional(gate->time) : std::nullopt;
}

void Progression::RemoveGate(Name chapter, Name key, int level) {
  if (ProgressionSlot* progression = GetProgression(chapter, key))
    RemoveFirst(progression->gatesWithSkip, level, &GateWithSkipSlot::levelIndex);
}

bool Progression::HasGates(Name chapter, Name key) const {
  const auto* gates = GetGatesFromChapter(chapter, key);
  return gates && !gates->empty();
}

const std::vector<GateWithSkipSlot>* Progression::GetGatesFromChapter(Name chapter, Name key) const {
  ProgressionSlot* progression = GetProgression(chapter, key);
  if (!progression) return nullptr;
  // Although the function is const, this writes to the save. No gate may end later than a full
  // wait starting now: with a wait of 30 minutes, an end 50 minutes away moves to 30, and one 10
  // minutes away stays.
  for (GateWithSkipSlot& gate : progression->gatesWithSkip)
    gate.time = std::min(gate.time, EndOfWaitFromNow(chapter, gate.levelIndex));
  return &progression->gatesWithSkip;
}

int Progression::GetSecondsToRefillLives(UtcTime moment) { return GetSeconds(moment); }

std::string Progression::PrintTimeSkip(Name chapter, Name key, int level) const {
  const auto end = ExistTimeForAGate(chapter, key, level);
  if (!end) return "";
  const int seconds = GetSecondsToRefillLives(*end) % 3600;
  // Prints each digit separately to keep leading zeros: 754 seconds become "12m 34s", and 65
  // become "01m 05s".
  return Format("{}{}m {}{}s", seconds / 600, seconds / 60 % 10, seconds % 60 / 10, seconds % 10);
}

}  // namespace qv::SaveGame::Areas
