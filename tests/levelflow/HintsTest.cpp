/*
 * Listens to the hint event to check that repeated hints vary and that a hint appears without
 * input, on the first board as well as after that board is won.
 */
#include <unordered_set>

#include "engine/moves/HintsController.h"
#include "support/SceneTest.h"

namespace qv {

using HintsInLevelsTest = SceneTest;

TEST_F(HintsInLevelsTest, ShowRandomMoves) {
  Open("Drennos", 1);
  std::unordered_set<BoardCoord> moved;
  Owner listening;
  HintsController::OnAnimHintTiles.Subscribe(
      &listening, [&](const PossibleMatch& move) { moved.insert(move.toMoveTile->Position()); });
  auto& hints = *world.Find<HintsController>();
  hints.showNextHintDelay = 0;
  for (int times = 0; times < 30; ++times) {
    hints.ShowHint();
    Step(3);
  }
  // More than two different starting cells in thirty hints show that the move is not fixed.
  EXPECT_GT(moved.size(), 2u);
}

TEST_F(HintsInLevelsTest, AppearOnEachBoardWithoutInput) {
  Open("Vellumor", 30);
  int hints = 0;
  Owner listening;
  HintsController::OnAnimHintTiles.Subscribe(&listening, [&](auto&) { ++hints; });
  StepUntil([&] { return hints == 1; });
  Engine().BoardWon();
  StepUntil([&] { return hints == 2; });
}

}  // namespace qv
