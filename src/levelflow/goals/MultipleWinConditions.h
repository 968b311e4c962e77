#pragma once

#include <array>
#include <vector>

#include "board/goals/AbstractWinCondition.h"

namespace qv {

class WinScore;

// All goals of one board. The board is won as soon as each of them has been met. It also announces the stars
// that the score brings, unless that has been left to a goal about the score.
class MultipleWinConditions : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<AbstractWinCondition>> winConditionsList;
  // The scores of the stars.
  std::array<int, 3> tiers{20000, 40000, 60000};

  // Makes room for the goals that a level asks for.
  void Clear();
  // Adds a goal of this class on an object of its own.
  template <class Goal>
  Goal& AddGoal() {
    Goal& goal = NewGoalObject(InfoOf<Goal>().name).template Add<Goal>();
    winConditionsList.push_back(goal);
    return goal;
  }

  // This goal announces the stars and keeps the best score.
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
  bool isPlayed = false;  // from the start of its board until it is won
  int bestScore = 0;
  int oldScore = 0;
};

// The one on the game's boards. It knows which score the level's interface shows as its aim.
class QVMultipleWinCondition : public MultipleWinConditions {
 public:
  static void Describe(ClassDescription& is);

  int difficulty = 0;
  int targetScore = 0;

  void InitComponent() override;
  void EachFrame() override;
  // Nothing holds it back.
  bool Check() override { return AreAllAchieved(); }

 private:
  void SetDifficulty();

  bool hasBoardBegun = false;
};

}  // namespace qv
