#pragma once

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// Goal: reach a score. Stars are awarded at three scores, and the board is won at the first one.
class WinScore : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  int targetScore1Stars = 20000;
  int targetScore2Stars = 40000;
  int targetScore3Stars = 60000;

  // The score required to win.
  int targetScore = 0;
  int bestScore = 0;

  void InitComponent() override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  // Checks that the scores are in ascending order. They may be equal, because levels specify only one score.
  std::string CheckErrors() const override;
  std::vector<GoalData> GetCondition() override;
  void UpdateMinimumWinRequirement() override;

 protected:
  virtual int ChooseTargetScore() const { return targetScore1Stars; }

 private:
  void OnScoreUpdated();

  int oldScore = 0;
};

// A score goal whose target depends on the difficulty at which the level is played.
class QVWinScore : public WinScore {
 public:
  static void Describe(ClassDescription& is);

  // The current difficulty: 0 requires the first score, 1 the second, 2 the third.
  int difficulty = 0;

  void InitComponent() override;
  WinConditionStatusData GetWinConditionStatus() const override;

 protected:
  int ChooseTargetScore() const override;
};

}  // namespace qv
