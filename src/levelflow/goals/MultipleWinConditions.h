#pragma once

#include <array>
#include <vector>

#include "board/goals/AbstractWinCondition.h"

namespace qv {

class WinScore;

// All goals of a board. The board is won once each of them has been met. Also raises the events for stars
// earned by the score, unless a WinScore goal is responsible for them.
class MultipleWinConditions : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<AbstractWinCondition>> winConditionsList;
  // Scores at which stars are awarded.
  std::array<int, 3> tiers{20000, 40000, 60000};

  // Removes all goals.
  void Clear();
  // Adds a goal of this class on a new child object.
  template <class Goal>
  Goal& AddGoal() {
    Goal& goal = NewGoalObject(InfoOf<Goal>().name).template Add<Goal>();
    winConditionsList.push_back(goal);
    return goal;
  }

  // Makes this goal responsible for the star events and the best score.
  void SetWinScore(WinScore* goal);
  void UnSetWinScore() { winScore = nullptr; }
  int BestScore() const;

  void InitComponent() override;
  void EachFrame() override;

  bool Check() override;
  float CalculateObjectiveProgress() const override;
  std::vector<AbstractWinCondition*> GetWinConditions() override;
  std::vector<GoalData> GetCondition() override;
  std::string CheckErrors() const override;

 protected:
  bool AreAllAchieved() const;

 private:
  SceneObject& NewGoalObject(const std::string& name);
  void OnScoreUpdated();

  Ref<WinScore> winScore;
  bool isPlayed = false;  // true from the start of the board until it is won
  int bestScore = 0;
  int oldScore = 0;
};

// The goals of a board in the game's own levels. Also determines the target score displayed by the level's
// interface.
class QVMultipleWinCondition : public MultipleWinConditions {
 public:
  static void Describe(ClassDescription& is);

  int difficulty = 0;
  int targetScore = 0;

  void InitComponent() override;
  void EachFrame() override;
  // Unlike the base class, ignores winBlock.
  bool Check() override { return AreAllAchieved(); }

 private:
  void SetDifficulty();

  bool hasBoardBegun = false;
};

}  // namespace qv
