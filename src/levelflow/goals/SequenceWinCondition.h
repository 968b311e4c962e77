#pragma once

#include <vector>

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// A match of one colour with a minimum number of tiles.
struct TargetMatch {
  static void Describe(ClassDescription& is);

  int color = 0;
  int matchSize = 3;
};

// A number of target matches of the same size, each with a random colour.
struct RandomColorTargetMatch {
  static void Describe(ClassDescription& is);

  int matchSize = 3;
  int repetitions = 1;
};

// Goal: make certain matches in a given order. After each target match, no further match counts until the
// board is stable again.
class SequenceWinCondition : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<const TargetMatch&> OnTargetMatchFinished;  // not raised for the last match
  inline static Event<const TargetMatch&> OnNewTargetMatch;
  inline static Event<> OnAllTargetsFinished;

  // If true, InitComponent fills the sequence with random colours, as described by randomColorsSequence.
  // Otherwise, content sets the sequence.
  bool isRandomColorSequence = true;
  std::vector<RandomColorTargetMatch> randomColorsSequence;
  std::vector<TargetMatch> sequence;

  // Returns the target that was announced last, or null if all of them are done.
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
