#pragma once

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// Reach a score. It brings stars at three scores, of which the first one wins.
class WinScore : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  int targetScore1Stars = 20000;
  int targetScore2Stars = 40000;
  int targetScore3Stars = 60000;

  // The score that wins.
  int targetScore = 0;
  int bestScore = 0;

  void InitComponent() override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  // Equal scores are in order: a level names only one.
  std::string CheckErrors() const override;
  std::vector<GoalData> GetCondition() override;
  void UpdateMinimumWinRequirement() override;

 protected:
  virtual int ChooseTargetScore() const { return targetScore1Stars; }

 private:
  void OnScoreUpdated();

  int oldScore = 0;
};

// The score that wins follows the difficulty at which the level is played.
class QVWinScore : public WinScore {
 public:
  static void Describe(ClassDescription& is);

  // At which the level is played: 0 asks for the first score, 1 for the second, 2 for the third.
  int difficulty = 0;

  void InitComponent() override;
  WinConditionStatusData GetWinConditionStatus() const override;

 protected:
  int ChooseTargetScore() const override;
};

}  // namespace qv
