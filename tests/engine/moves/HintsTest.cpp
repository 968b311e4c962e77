#include "support/CalmBoardTest.h"

namespace qv {

namespace {

class HintsTest : public CalmBoardTest {
 protected:
  void SetUp() override {
    HintsController::OnAnimHintTiles.Subscribe(&listener,
                                               [this](const PossibleMatch& move) { shown = move; });
    HintsController::OnStopAnimHintTiles.Subscribe(&listener, [this] { shown.reset(); });
    Play("1 2 1 / 3 1 3 / 2 4 2");
    Settle();
  }

  vec3 ModelPlace(int row, int column) { return Board().Tile(row, column)->Model()->Place().LocalPosition(); }
  float Turn(int row, int column) { return Board().Tile(row, column)->Model()->Place().LocalRotation().z; }

  SceneObject& listener = world.NewObject("Listener");
  std::optional<PossibleMatch> shown;
};

}  // namespace

TEST_F(HintsTest, ShowAfterAWhileUntilThePlayerActs) {
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  StepSeconds(0.3f);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->toMoveTile, Board().Tile(1, 1));
  EXPECT_EQ(shown->directionToMove, TileMoveDirection::Top);
  EXPECT_GT(ModelPlace(1, 1).y, 0.03f);
  EXPECT_NE(Turn(0, 0), 0);
  EXPECT_EQ(Turn(0, 1), 0);
  StepSeconds(60.4f);
  EXPECT_TRUE(shown);
  EXPECT_TRUE(ModelPlace(1, 1).y > 0 && Turn(0, 0) != 0) << "at rest, neither would show that it is stopped";

  // A swap that comes to nothing.
  Swap(2, 0, TileMoveDirection::Right);
  EXPECT_FALSE(shown);
  EXPECT_EQ(ModelPlace(1, 1), vec3(0));
  EXPECT_EQ(Turn(0, 0), 0);
  Settle();
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  StepSeconds(0.2f);
  EXPECT_TRUE(shown);
}

TEST_F(HintsTest, WaitAnewForEachReason) {
  StepSeconds(3);
  hints->ShowHint();
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  logic->ChangeStateToGamePausedMatch3();
  StepSeconds(10);
  logic->ResumeFromPause();
  StepSeconds(4.9f);
  EXPECT_FALSE(shown);
  StepSeconds(0.2f);
  EXPECT_TRUE(shown);
}

TEST_F(HintsTest, LoseTilesThatGo) {
  StepSeconds(5.5f);
  ASSERT_TRUE(shown);
  Board().Tile(0, 2)->Object().SetActive(false);
  EXPECT_EQ(Turn(0, 2), 0);
  const float before = Turn(0, 0);
  Step(2);
  EXPECT_NE(Turn(0, 0), before);
}

TEST_F(HintsTest, AreHeldBack) {
  StepSeconds(5.5f);
  const PossibleMatch move = *shown;
  Hold first(LevelHolds::hints, &listener);
  EXPECT_FALSE(shown);
  StepSeconds(10);
  EXPECT_FALSE(shown);
  // In the middle of play the next calm board brings a hint all the same.
  logic->AskForStableBoard();
  StepSeconds(5.5f);
  EXPECT_TRUE(shown);
  {
    Hold second(LevelHolds::hints, &listener);
    Step();
    EXPECT_FALSE(shown) << "every holder stops it";
    Hold teacher(LevelHolds::hints, &listener);
    hints->ShowSpecificHint(move);
    Step();
    EXPECT_TRUE(shown) << "who teaches a move holds the other hints back first";
  }

  logic->SetIsMatch3EngineGameStarted(false);
  hints->StopHintTiles();
  hints->ShowHint();
  StepSeconds(5.5f);
  EXPECT_FALSE(shown);
  first.GiveBack();
  StepSeconds(5.5f);
  EXPECT_TRUE(shown);
}

TEST_F(HintsTest, WithoutAMoveAskForAReshuffle) {
  Hold noReshuffle(LevelHolds::reshuffle, &listener);
  TakeAllMovesAway();
  Settle();
  int calmBoards = 0;
  Match3Logic::OnStableBoard.Subscribe(&listener, [&] { ++calmBoards; });
  StepSeconds(5.5f);
  EXPECT_FALSE(shown);
  EXPECT_EQ(calmBoards, 1);

  hints->ShowSpecificHint({});
  Settle();
  EXPECT_FALSE(shown);
  EXPECT_EQ(calmBoards, 2) << "a lesson may have lost its move";
}

}  // namespace qv
