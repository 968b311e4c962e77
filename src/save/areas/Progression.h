#pragma once

#include "platform/base/Event.h"
#include "platform/describe/Json.h"
#include "save/areas/Area.h"

namespace qv::SaveGame {

// Gives the levels index that is in play.
using LevelIndexSource = std::function<const Json&()>;

// The level that a chapter's map leads to.
struct NextLevel {
  int index = 0;
  bool isHeroic = false;  // it stands behind a gate
  int difficulty = 0;
};

namespace Areas {

// How far the player got. A chapter has progressions, each by its key: the result of every finished level in
// order, and the waits that were started at its gates. Levels count from 0. What was never played reads as
// empty.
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
  // Adds it unlocked. False if it is there already.
  bool AddProgression(Name chapter, Name key);
  // Both add one that is missing, and it begins locked.
  bool LockProgression(Name chapter, Name key, bool isLocked);
  bool IsLockedProgression(Name chapter, Name key);

  // ---- Levels ----

  // -1 before the first one.
  int FarthestLevelFinished(Name chapter, Name key) const;
  // Null for one that was not finished.
  const Slots::LevelSlot* GetLevelInfo(Name chapter, Name key, int level) const;
  // Records a result, better or worse than the last. False for a level beyond the next one.
  bool AddOrUpdateProgression(Name chapter, Name key, int level, int stars, int score);
  // Results are never taken back.
  void ClearAllLevels(Name, Name) {}

  int GetStarsAchievedUntilLevel(Name chapter, Name key, int level) const;
  // Those of the main track, as far as the given progression was played.
  int GetStarsAchievedUntilFarthestLevel(Name chapter, Name key) const;
  // The level after the farthest one of the main track, or the last when all are finished.
  NextLevel GetNextLevelFromChapter(Name chapter) const;
  // The first level below the limit that has one star only; the limit if there is none.
  int GetFirstExpertLevel(Name chapter, int limit) const;

  // ---- Gates ----

  // Gates are named by texts that begin with a digit, their order. The place of the first one after this
  // order, or -1; and that of the last of all.
  static int GetIndexGateFromOrder(const std::vector<std::string>& gates, int order);
  static int GetLastIndexGate(const std::vector<std::string>& gates);

  // Begins the wait that the level asks for, and tells when it ends.
  UtcTime StartTimeForAGate(Name chapter, Name key, int level);
  // When the level's wait ends, if one was begun.
  std::optional<UtcTime> ExistTimeForAGate(Name chapter, Name key, int level) const;
  void RemoveGate(Name chapter, Name key, int level);
  bool HasGates(Name chapter, Name key) const;
  // No wait ends later than if it began now, however the clock was turned: one that would is shortened.
  const std::vector<Slots::GateWithSkipSlot>* GetGatesFromChapter(Name chapter, Name key) const;

  static int GetSecondsToRefillLives(UtcTime moment);
  // What is left of a wait within its hour, "02m 05s"; empty without one.
  std::string PrintTimeSkip(Name chapter, Name key, int level) const;

 protected:
  Slots::ProgressionSlot& GetOrAdd(Name chapter, Name key, bool beginsLocked);

 private:
  UtcTime EndOfWaitFromNow(Name chapter, int level) const;

  LevelIndexSource levels;
};

}  // namespace Areas
}  // namespace qv::SaveGame
