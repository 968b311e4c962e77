#pragma once

// Senders for funnel steps within a level.

#include "analytics/funnel/AbstractFTUEAnalyticsEventSender.h"

namespace qv {

// Sends its funnel step when the level is won.
class LevelWinFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

 private:
  void LevelPlayLogic() override;
};

// Sends its funnel step when a board other than the level's last one is won.
class BoardCompletedFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

 private:
  void LevelPlayLogic() override;
};

// Sends its funnel step when the player has left the win popup the given number of times.
class CollectLevelFTUEAnalyticsSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int times = 1;

 private:
  void LevelPlayLogic() override;

  int currentTimes = 0;
};

// Sends its funnel step once a booster has been used the given number of times.
class PowerUpUsingFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  std::string powerUpName;
  int powerUpUsingTimes = 1;

 private:
  void LevelPlayLogic() override;

  int currentPowerUpUsingTimes = 0;
};

// Sends its funnel step once the given number of tiles of these types have been destroyed.
class TileUsingFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  std::vector<int> tileType;
  int tileTypeUsingTimes = 1;

 private:
  void LevelPlayLogic() override;

  int currentTileUsingNumber = 0;
};

// Sends its funnel step after the given number of moves with a match. Matches in the cascades that follow
// don't count.
class MatchFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int matchNumber = 0;

 private:
  void LevelPlayLogic() override;
  Routine CountMatches();
};

// Sends its funnel step once the given number of LinkAndDestroyEffects have finished.
class BrivoPowerUpActivateFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int times = 1;

 private:
  void LevelPlayLogic() override;

  int currentTime = 0;
};

// Sends its funnel step when the given step of a tutorial ends. Tutorial steps only count once the given
// number of tutorials has started on this board.
class FinishLevelTutorialStepFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int tutorialNumber = 0;
  int stepNumber = 0;
  int parentIndex = 1;

 private:
  void LevelPlayLogic() override;

  int currentTutorialNumber = 0;
};

}  // namespace qv
