/*
 * Stores tiers, step timings and button counts in the save's analytics record, under text keys
 * built from names and level numbers. Each setter and its getter build the key with the same
 * helper, so they always agree. The keys end up in the save, so changing a format here would make
 * existing entries unreachable.
 */
#include "save/areas/Analytics.h"

namespace qv::SaveGame::Areas {

namespace {

std::string GetLevelTierParam(const std::string& chapter, const std::string& progression, int level) {
  // For example, "Drennos", "main" and 4 give "Drennos_main_level_4".
  return Format("{}_{}_level_{}", chapter, progression, level);
}

std::string GetStepTimingParam(const std::string& chapter, const std::string& progression, int level,
                               int difficulty) {
  // Extends the level key, for example to "Drennos_main_level_4_tier_2".
  return Format("{}_tier_{}", GetLevelTierParam(chapter, progression, level), difficulty);
}

std::string GetButtonParam(const std::string& objectName, int level) {
  return Format("{}_level_{}", objectName, level);
}

// Returns the number stored under this key, or null. Each entry consists of a key and a number.
template <class Entry>
int* NumberOfEntry(std::vector<Entry>& entries, const std::string& wanted) {
  // The binding goes by position, which lets it serve entry types whose members have different
  // names. They must have exactly two members, with the key first.
  for (auto& [key, number] : entries)
    if (key == wanted) return &number;
  return nullptr;
}

template <class Entry>
int GetEntry(std::vector<Entry>& entries, const std::string& key) {
  const int* number = NumberOfEntry(entries, key);
  // A missing entry and a stored 0 look the same to the caller.
  return number ? *number : 0;
}

template <class Entry>
void SetEntry(std::vector<Entry>& entries, const std::string& key, int value) {
  // Overwriting an existing entry keeps one entry per key. The pointer is only valid until the
  // vector grows.
  if (int* number = NumberOfEntry(entries, key))
    *number = value;
  else
    entries.push_back({key, value});
}

}  // namespace

void Analytics::SetLevelPlayingTier(Name chapter, Name progression, int level, int difficulty) {
  // The playing and win tiers use equal keys, and only their separate lists keep them apart.
  SetEntry(Record().levelPlayingTierSlots, GetLevelTierParam(chapter, progression, level), difficulty);
}

int Analytics::GetLevelPlayingTier(Name chapter, Name progression, int level) const {
  return GetEntry(Record().levelPlayingTierSlots, GetLevelTierParam(chapter, progression, level));
}

void Analytics::SetLevelWinTier(Name chapter, Name progression, int level, int difficulty) {
  SetEntry(Record().levelWinTierSlots, GetLevelTierParam(chapter, progression, level), difficulty);
}

int Analytics::GetLevelWinTier(Name chapter, Name progression, int level) const {
  return GetEntry(Record().levelWinTierSlots, GetLevelTierParam(chapter, progression, level));
}

void Analytics::SetExecutedStepTiming(Name chapter, Name progression, int level, int difficulty) {
  // Presence in the list is the whole record. A repeated call adds a second copy, which doesn't
  // change the answer of IsExecutedStepTiming.
  Record().levelsStepTiming.push_back(GetStepTimingParam(chapter, progression, level, difficulty));
}

bool Analytics::IsExecutedStepTiming(Name chapter, Name progression, int level, int difficulty) const {
  // The difficulty is part of the key, so a step recorded at tier 2 doesn't count for tier 3 of
  // the same level.
  return Contains(Record().levelsStepTiming, GetStepTimingParam(chapter, progression, level, difficulty));
}

void Analytics::SetFTUELevelButtonTimes(Name objectName, int level, int times) {
  // Stores the given number as the new total and doesn't add to the old one.
  SetEntry(Record().ftueLevelButtonsTimes, GetButtonParam(objectName, level), times);
}

int Analytics::GetFTUELevelButtonTimes(Name objectName, int level) const {
  return GetEntry(Record().ftueLevelButtonsTimes, GetButtonParam(objectName, level));
}

void Analytics::SetFTUEPlayButtonTimes(Name objectName, int level, int times) {
  // Kept in a list of its own, so a level button with the same name and level has a separate
  // count.
  SetEntry(Record().ftuePlayButtonsTimes, GetButtonParam(objectName, level), times);
}

int Analytics::GetFTUEPlayButtonTimes(Name objectName, int level) const {
  return GetEntry(Record().ftuePlayButtonsTimes, GetButtonParam(objectName, level));
}

}  // namespace qv::SaveGame::Areas
