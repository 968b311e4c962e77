/*
 * Drives a win condition that asks for matches of given colours and sizes in a fixed order. The
 * first test raises the match and stable board events by hand, so that it decides where a cascade
 * ends. The second lets the condition draw its own colours and counts how many differ.
 */
#include <set>

#include "levelflow/goals/SequenceWinCondition.h"
#include "support/HitTest.h"

namespace qv {

using SequenceGoalTest = HitTest;

TEST_F(SequenceGoalTest, CountsOneMatchPerCascade) {
  PlayWithoutGravity("1 1 2 2 / 2 3 1 3 / 1 1 2 2", nullptr);
  auto& goal = Board().Root().Object().Add<SequenceWinCondition>();
  goal.isRandomColorSequence = false;
  goal.dontRaiseWin = true;
  goal.sequence = {{1, 4}, {2, 3}};
  goal.InitComponent();
  // Reports size tiles of one colour as a match and returns the matches counted so far. The tiles
  // stay on the board, so they can be used again. There are five each of 1 and 2, and size must
  // not exceed that.
  const auto match = [&](int color, std::size_t size) {
    const auto tiles = root->GetBoardData()->GetAllTilesOfColorInBoard(color);
    MatchesFinder::Group group(tiles.begin(), tiles.begin() + static_cast<std::ptrdiff_t>(size));
    for (const Ref<AbstractTile>& tile : group) tile->canSpawnTriggers = false;
    Match3Logic::OnDestroyMatch(group);
    return goal.TotalMatchsDone();
  };
  EXPECT_EQ(match(2, 4), 0) << "a match of the wrong colour must not count";
  EXPECT_EQ(match(1, 3), 0) << "a match that is too small must not count";
  EXPECT_EQ(match(1, 5), 1);
  EXPECT_EQ(match(2, 3), 1) << "a second match in the same cascade must not count";
  // The goal moves on to the next colour only when the board is stable, although the match is
  // already counted.
  EXPECT_EQ(goal.GetCurrentTargetMatch()->color, 1);
  Match3Logic::OnStableBoard();
  EXPECT_EQ(goal.GetCurrentTargetMatch()->color, 2);
  EXPECT_EQ(match(2, 3), 2);
  EXPECT_TRUE(goal.IsConditionAchieved());
}

TEST_F(SequenceGoalTest, RandomColorsRepeatOnlyWhenNecessary) {
  PlayWithoutGravity("1 2 / 2 1", nullptr);
  // Five colours for five targets must all differ, one colour for three targets has to repeat, and
  // zero targets are achieved from the start.
  for (const auto& [colors, targets] : {std::pair(5, 5), std::pair(1, 3), std::pair(5, 0)}) {
    root->BoardRenderer()->maximumNumBoardColors = colors;
    auto& goal = Board().Root().Object().Add<SequenceWinCondition>();
    goal.randomColorsSequence = {{3, targets}};
    goal.InitComponent();
    std::set<int> drawn;
    for (const TargetMatch& target : goal.sequence) drawn.insert(target.color);
    EXPECT_EQ(goal.TotalMatchsToDo(), targets);
    EXPECT_EQ(static_cast<int>(drawn.size()), std::min(colors, targets));
    EXPECT_EQ(goal.Check(), targets == 0);
  }
}

}  // namespace qv
