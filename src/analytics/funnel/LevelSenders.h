#pragma once

// The moments of a level that can be steps of the funnel.

#include "analytics/funnel/AbstractFTUEAnalyticsEventSender.h"

namespace qv {

// The level is won.
class LevelWinFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

 private:
  void LevelPlayLogic() override;
};

// A board is won that is not the last.
class BoardCompletedFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

 private:
  void LevelPlayLogic() override;
};

// The popup of the win is left.
class CollectLevelFTUEAnalyticsSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int times = 1;

 private:
  void LevelPlayLogic() override;

  int currentTimes = 0;
};

// A booster has been used so many times.
class PowerUpUsingFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  std::string powerUpName;
  int powerUpUsingTimes = 1;

 private:
  void LevelPlayLogic() override;

  int currentPowerUpUsingTimes = 0;
};

// So many tiles of these types are gone.
class TileUsingFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  std::vector<int> tileType;
  int tileTypeUsingTimes = 1;

 private:
  void LevelPlayLogic() override;

  int currentTileUsingNumber = 0;
};

// So many moves have made a match; what falls together afterwards doesn't count.
class MatchFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int matchNumber = 0;

 private:
  void LevelPlayLogic() override;
  Routine CountMatches();
};

// So many linked chains have gone off.
class BrivoPowerUpActivateFTUEAnalyticsEventSender : public AbstractLevelFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  int times = 1;

 private:
  void LevelPlayLogic() override;

  int currentTime = 0;
};

// A step is over, once so many items of lessons have begun.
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
