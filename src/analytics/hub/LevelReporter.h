#pragma once

#include "analytics/hub/AnalyticsWrapperController.h"

namespace qv {

// Reports how levels begin and end, and the boosters in between. It also keeps the save's tallies, whether or
// not anybody is told.
class LevelReporter : public Reporter {
 public:
  static constexpr int MAX_DIFFICULTY = 2;

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Reports it, and counts it for this level.
  void SendPowerUpUsed(const std::string& powerUpName);
  void SendPowerUpCharged(const std::string& powerUpName) const;
  void HandleOnBrivoPowerUpCharged(const std::string& brivo, const std::string& powerUp) const {
    SendPowerUpCharged(brivo + "_" + powerUp);
  }
  int GetPowerUpsUsed() const { return powerUpsUsedInLevel; }

  // Whole minutes since the game began, or since this was last set.
  int GetStepElapsetTime() const;
  void SetStepElapsedTimeInit();

  // -1 where no moves are counted.
  static int GetMovesRemaining();
  // That of the goal which is farthest behind, from 0 to 1.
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
