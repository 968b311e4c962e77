/*
 * Checks when a hint appears, what it animates and what stops or delays it. The fixture subscribes
 * to the start and stop events and keeps the move on display in shown, which is empty while there
 * is no hint. Tests advance time to just before and just after the delay of five seconds.
 */
#include "support/StableBoardTest.h"

namespace qv {

namespace {

class HintsTest : public StableBoardTest {
 protected:
  void SetUp() override {
    HintsController::OnAnimHintTiles.Subscribe(&listener,
                                               [this](const PossibleMatch& move) { shown = move; });
    HintsController::OnStopAnimHintTiles.Subscribe(&listener, [this] { shown.reset(); });
    // The only swap that makes a match moves the 1 in the centre up. Subscribing comes first, so
    // that no hint event is missed.
    Play("1 2 1 / 3 1 3 / 2 4 2");
    Settle();
  }

  // The model moves within its tile, so this is zero at rest wherever the tile lies on the board.
  vec3 ModelPosition(int row, int column) {
    return Board().Tile(row, column)->Model()->Place().LocalPosition();
  }
  float Rotation(int row, int column) {
    return Board().Tile(row, column)->Model()->Place().LocalRotation().z;
  }

  SceneObject& listener = world.NewObject("Listener");
  std::optional<PossibleMatch> shown;
};

}  // namespace

TEST_F(HintsTest, AppearAfterDelayUntilNextSwap) {
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  StepSeconds(0.3f);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->toMoveTile, Board().Tile(1, 1));
  EXPECT_EQ(shown->directionToMove, TileMoveDirection::Top);
  // The tile to be moved shifts towards its target, the tiles it would match with turn, and the
  // tile it would trade places with stays still.
  EXPECT_GT(ModelPosition(1, 1).y, 0.03f);
  EXPECT_NE(Rotation(0, 0), 0);
  EXPECT_EQ(Rotation(0, 1), 0);
  StepSeconds(60.4f);
  EXPECT_TRUE(shown);
  EXPECT_TRUE(ModelPosition(1, 1).y > 0 && Rotation(0, 0) != 0)
      << "both tiles must be in motion, or the checks below prove nothing";

  // A swap without a match also stops the hint.
  Swap(2, 0, TileMoveDirection::Right);
  EXPECT_FALSE(shown);
  EXPECT_EQ(ModelPosition(1, 1), vec3(0));
  EXPECT_EQ(Rotation(0, 0), 0);
  Settle();
  // The delay starts anew after the swap, so nearly the full five seconds must pass again.
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  StepSeconds(0.2f);
  EXPECT_TRUE(shown);
}

TEST_F(HintsTest, DelayRestartsAfterRequestOrPause) {
  StepSeconds(3);
  // Without a restart the hint would be due 2 seconds from here, well within the next 4.9.
  hints->ShowHint();
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  logic->ChangeStateToGamePausedMatch3();
  StepSeconds(10);
  logic->ResumeFromPause();
  // Already 4.9 seconds had passed before the pause. If the delay merely continued, the hint would
  // appear after another 0.1.
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  StepSeconds(0.2f);
  EXPECT_TRUE(shown);
}

TEST_F(HintsTest, StopAnimatingRemovedTiles) {
  StepSeconds(5.5f);
  ASSERT_TRUE(shown);
  // The inactive tile must return to its upright position at once, while the rest of the hint goes
  // on.
  Board().Tile(0, 2)->Object().SetActive(false);
  EXPECT_EQ(Rotation(0, 2), 0);
  const float before = Rotation(0, 0);
  Step(2);
  EXPECT_NE(Rotation(0, 0), before);
}

TEST_F(HintsTest, HoldsSuppressHints) {
  StepSeconds(5.5f);
  // Copied, because stopping the hint clears shown.
  const PossibleMatch move = *shown;
  Hold first(LevelHolds::hints, &listener);
  EXPECT_FALSE(shown);
  StepSeconds(10);
  EXPECT_FALSE(shown);
  // During play, a stable board shows a hint even while a hold is active.
  logic->AskForStableBoard();
  StepSeconds(5.5f);
  EXPECT_TRUE(shown);
  {
    Hold second(LevelHolds::hints, &listener);
    Step();
    EXPECT_FALSE(shown) << "each new hold must stop the hint";
    Hold third(LevelHolds::hints, &listener);
    hints->ShowSpecificHint(move);
    Step();
    EXPECT_TRUE(shown) << "a specific hint must be shown even while hints are on hold";
  }

  // Outside of play the exception for stable boards does not apply, so the remaining hold blocks
  // even a requested hint.
  logic->SetIsMatch3EngineGameStarted(false);
  hints->StopHintTiles();
  hints->ShowHint();
  StepSeconds(5.5f);
  EXPECT_FALSE(shown);
  // Releasing the last hold is enough to bring the hint back after the delay, without another
  // request.
  first.Release();
  StepSeconds(5.5f);
  EXPECT_TRUE(shown);
}

TEST_F(HintsTest, RecheckBoardIfNoMoveExists) {
  // Keeps the board from being reshuffled, which could bring back moves that are removed here.
  Hold noReshuffle(LevelHolds::reshuffle, &listener);
  RemoveAllMoves();
  Settle();
  int stableBoards = 0;
  // Subscribed after settling, so that only checks caused by the hints are counted.
  Match3Logic::OnStableBoard.Subscribe(&listener, [&] { ++stableBoards; });
  StepSeconds(5.5f);
  EXPECT_FALSE(shown);
  EXPECT_EQ(stableBoards, 1);

  hints->ShowSpecificHint({});
  Settle();
  EXPECT_FALSE(shown);
  EXPECT_EQ(stableBoards, 2) << "a specific hint without a move must trigger another check";
}

}  // namespace qv
