#pragma once

#include <vector>

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// A match of a colour, with at least so many tiles.
struct TargetMatch {
  static void Describe(ClassDescription& is);

  int color = 0;
  int matchSize = 3;
};

// So many target matches of one size, each of a colour that is drawn.
struct RandomColorTargetMatch {
  static void Describe(ClassDescription& is);

  int matchSize = 3;
  int repetitions = 1;
};

// Make certain matches, one after the other. Only one counts until the board has come to rest again.
class SequenceWinCondition : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<const TargetMatch&> OnTargetMatchFinished;  // any but the last
  inline static Event<const TargetMatch&> OnNewTargetMatch;
  inline static Event<> OnAllTargetsFinished;

  // The targets are drawn by this recipe when the board is made ready; otherwise they are given.
  bool isRandomColorSequence = true;
  std::vector<RandomColorTargetMatch> randomColorsSequence;
  std::vector<TargetMatch> sequence;

  // The one that was announced last; null when all are done.
  const TargetMatch* GetCurrentTargetMatch() const;
  int TotalMatchsToDo() const { return static_cast<int>(sequence.size()); }
  int TotalMatchsDone() const { return totalMatchsDone; }

  void InitComponent() override;
  bool Check() override { return totalMatchsDone >= TotalMatchsToDo(); }
  float CalculateObjectiveProgress() const override;
  void InitializeGoalInfo() override { OnCreateAndInitializeGoalInfo(*this, "", false, nullptr); }

 private:
  void InitializeRandomColorSequence();
  int GetRandomColor();
  void HandleOnDestroyMatch(const std::vector<Ref<AbstractTile>>& match);
  void HandleOnStableBoard();

  std::vector<int> randomColorsAvailable;
  int lastRandomColor = -1;
  int totalMatchsDone = 0;
  bool isWaitingForNextSequence = false;
};

}  // namespace qv
