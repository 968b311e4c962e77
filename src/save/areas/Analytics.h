#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// Counters for analytics that are kept between runs. Values that were never set are 0.
class Analytics : public Area<Slots::AnalyticsSlot> {
 public:
  using Name = const std::string&;
  using Area::Area;

  // These functions return references, which can be used to read and change the values.
  int& LastLevelPlaying() const { return Record().lastLevelPlaying; }
  int& MaxLevelPlaying() const { return Record().maxLevelPlaying; }
  int& OverallTierTally() const { return Record().overallTierTally; }
  int& ConsecutiveFailCount() const { return Record().consecutiveFailCount; }
  int& FtueNextStep() const { return Record().ftueNextStep; }
  bool& FtueFinished() const { return Record().ftueFinished; }

  // Store and return the difficulty at which a level was last played or won.
  void SetLevelPlayingTier(Name chapter, Name progression, int level, int difficulty);
  int GetLevelPlayingTier(Name chapter, Name progression, int level) const;
  void SetLevelWinTier(Name chapter, Name progression, int level, int difficulty);
  int GetLevelWinTier(Name chapter, Name progression, int level) const;

  // Record and check whether the time spent on a level has been reported.
  void SetExecutedStepTiming(Name chapter, Name progression, int level, int difficulty);
  bool IsExecutedStepTiming(Name chapter, Name progression, int level, int difficulty) const;

  // Store and return how often a new player has pressed a level on the map, or its play button.
  void SetFTUELevelButtonTimes(Name objectName, int level, int times);
  int GetFTUELevelButtonTimes(Name objectName, int level) const;
  void SetFTUEPlayButtonTimes(Name objectName, int level, int times);
  int GetFTUEPlayButtonTimes(Name objectName, int level) const;
};

}  // namespace qv::SaveGame::Areas
