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
  // The moves that were left when the first target was reached; -1 before that.
  int cachedRemainingPlayAmount = -1;

  void InitComponent() override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  std::string CheckErrors() const override;

 protected:
  virtual int ChooseTargetScore() const { return targetScore1Stars; }

 private:
  void OnScoreUpdated();
  void UpdateMinimumWinRequirement();

  int oldScore = 0;
};

// The score that wins follows the difficulty at which the level is played.
class QVWinScore : public WinScore {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int ChooseTargetScore() const override;
};

}  // namespace qv
