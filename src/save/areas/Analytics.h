#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// What the analytics count from one start of the game to the next. What was never set is 0.
class Analytics : public Area<Slots::AnalyticsSlot> {
 public:
  using Name = const std::string&;
  using Area::Area;

  // To be read and written.
  int& LastLevelPlaying() const { return Record().lastLevelPlaying; }
  int& MaxLevelPlaying() const { return Record().maxLevelPlaying; }
  int& OverallTierTally() const { return Record().overallTierTally; }
  int& ConsecutiveFailCount() const { return Record().consecutiveFailCount; }
  int& FtueNextStep() const { return Record().ftueNextStep; }
  bool& FtueFinished() const { return Record().ftueFinished; }

  // The difficulty at which a level was last played, and last won.
  void SetLevelPlayingTier(Name chapter, Name progression, int level, int difficulty);
  int GetLevelPlayingTier(Name chapter, Name progression, int level) const;
  void SetLevelWinTier(Name chapter, Name progression, int level, int difficulty);
  int GetLevelWinTier(Name chapter, Name progression, int level) const;

  // Whether the time that a level took was reported.
  void SetExecutedStepTiming(Name chapter, Name progression, int level, int difficulty);
  bool IsExecutedStepTiming(Name chapter, Name progression, int level, int difficulty) const;

  // How often a new player pressed a level's pin, and its play button.
  void SetFTUELevelButtonTimes(Name objectName, int level, int times);
  int GetFTUELevelButtonTimes(Name objectName, int level) const;
  void SetFTUEPlayButtonTimes(Name objectName, int level, int times);
  int GetFTUEPlayButtonTimes(Name objectName, int level) const;
};

}  // namespace qv::SaveGame::Areas
