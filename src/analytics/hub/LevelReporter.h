#pragma once

#include "analytics/hub/AnalyticsWrapperController.h"

namespace qv {

// Reports the start and end of levels and the use of boosters. Also updates the statistics in the save, even
// if no service is enabled.
class LevelReporter : public Reporter {
 public:
  static constexpr int MAX_DIFFICULTY = 2;

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Reports the booster and counts it for the current level.
  void SendPowerUpUsed(const std::string& powerUpName);
  void SendPowerUpCharged(const std::string& powerUpName) const;
  void HandleOnBrivoPowerUpCharged(const std::string& brivo, const std::string& powerUp) const {
    SendPowerUpCharged(brivo + "_" + powerUp);
  }
  int GetPowerUpsUsed() const { return powerUpsUsedInLevel; }

  // Returns the rounded number of minutes since the game started or since SetStepElapsedTimeInit was last
  // called.
  int GetStepElapsetTime() const;
  void SetStepElapsedTimeInit();

  // Returns -1 if the level has no move limit.
  static int GetMovesRemaining();
  // Returns the progress of the goal that is furthest behind, from 0 to 1.
  static float GetObjectiveCompleted();
  static std::string GetCurrentMissionTileId();

 private:
  void HandleOnLevelLoaded();
  void HandleOnWinGame();
  void HandleOnLoseGame();
  void HandleOnQuitLevel();
  void ManageStepTimingSending();
  Reports::Attempt Attempt() const;

  int powerUpsUsedInLevel = 0;
  double stepElapsedInit = 0;
};

}  // namespace qv
