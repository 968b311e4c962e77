#pragma once

#include "platform/base/Event.h"
#include "platform/describe/Json.h"
#include "save/areas/Area.h"

namespace qv::SaveGame {

// Returns the active levels index.
using LevelIndexSource = std::function<const Json&()>;

// The next level to play on a chapter's map.
struct NextLevel {
  int index = 0;
  bool isHeroic = false;  // whether the level is behind a gate
  int difficulty = 0;
};

namespace Areas {

// The player's progress in all chapters, which are the planets and the opening level. A chapter has one or
// more tracks of levels, called progressions and identified by a key. A progression contains the results of
// all finished levels in order, and the waits that have been started at its gates. Level numbers start at 0.
// A progression that does not exist is treated as one without finished levels.
class Progression : public Area<Slots::ProgressionsByChapter> {
 public:
  using Name = const std::string&;

  template <class Reach>
  Progression(Reach&& reach, LevelIndexSource levels) : Area(reach), levels(std::move(levels)) {}

  static inline Event<> OnUpdatedProgression;

  // ---- Chapters ----

  std::vector<std::string> GetProgressionNames() const;
  bool ExistProgression(Name chapter, Name key) const { return GetProgression(chapter, key); }
  Slots::ProgressionSlot* GetProgression(Name chapter, Name key) const;
  // Adds an unlocked progression. Returns false if it already exists.
  bool AddProgression(Name chapter, Name key);
  // If the progression does not exist, both functions add it as locked.
  bool LockProgression(Name chapter, Name key, bool isLocked);
  bool IsLockedProgression(Name chapter, Name key);

  // ---- Levels ----

  // Returns -1 if no level has been finished.
  int FarthestLevelFinished(Name chapter, Name key) const;
  // Returns null if the level has not been finished.
  const Slots::LevelSlot* GetLevelInfo(Name chapter, Name key, int level) const;
  // Stores a level's result, even if it is worse than the previous one. Returns false if the levels before it
  // have not all been finished.
  bool AddOrUpdateProgression(Name chapter, Name key, int level, int stars, int score);
  // Does nothing, since results are never deleted.
  void ClearAllLevels(Name, Name) {}

  int GetStarsAchievedUntilLevel(Name chapter, Name key, int level) const;
  // Returns the stars earned on the main track, up to the farthest finished level of the given progression.
  int GetStarsAchievedUntilFarthestLevel(Name chapter, Name key) const;
  // Returns the level after the farthest finished one on the main track, or the last level if all of them are
  // finished.
  NextLevel GetNextLevelFromChapter(Name chapter) const;
  // Returns the first level below the limit that was finished with only one star. Returns the limit if there
  // is none.
  int GetFirstExpertLevel(Name chapter, int limit) const;

  // ---- Gates ----

  // The names of gates start with a digit that defines their order. GetIndexGateFromOrder returns the index
  // of the first gate whose digit is higher than the given order, or -1. GetLastIndexGate returns the index
  // of the gate with the highest digit.
  static int GetIndexGateFromOrder(const std::vector<std::string>& gates, int order);
  static int GetLastIndexGate(const std::vector<std::string>& gates);

  // Starts the wait at a level's gate. Returns the time at which it ends.
  UtcTime StartTimeForAGate(Name chapter, Name key, int level);
  // Returns the time at which the wait at a level's gate ends, or nothing if no wait has been started.
  std::optional<UtcTime> ExistTimeForAGate(Name chapter, Name key, int level) const;
  void RemoveGate(Name chapter, Name key, int level);
  bool HasGates(Name chapter, Name key) const;
  // Returns the waits that have been started at the gates of a progression, or null if it does not exist.
  // Waits that exceed the full waiting time of their gate, because the clock has been changed, are first
  // shortened to it.
  const std::vector<Slots::GateWithSkipSlot>* GetGatesFromChapter(Name chapter, Name key) const;

  static int GetSecondsToRefillLives(UtcTime moment);
  // Returns the minutes and seconds until a gate opens, such as "02m 05s". Full hours are not included.
  // Returns an empty string if no wait has been started.
  std::string PrintTimeSkip(Name chapter, Name key, int level) const;

 protected:
  Slots::ProgressionSlot& GetOrAdd(Name chapter, Name key, bool beginsLocked);

 private:
  UtcTime EndOfWaitFromNow(Name chapter, int level) const;

  LevelIndexSource levels;
};

}  // namespace Areas
}  // namespace qv::SaveGame
