#include "engine/flow/LastMatchEffectController.h"
#include "support/PlayTest.h"

namespace qv {

namespace {

class LevelFlowTest : public PlayTest {
 protected:
  void SetUp() override {
    listener = world.NewObject("Listener").Add<TestGoal>();
    Note(Match3Logic::OnLevelPreLoaded, "preloaded");
    Note(Match3Logic::OnLevelLoaded, "loaded");
    Note(Match3Logic::OnStartGame, "start");
    Note(Match3Logic::OnPauseGame, "pause");
    Note(Match3Logic::OnBoardDone, "done");
    Note(Match3Logic::OnStableBoard, "stable");
    Note(Match3Logic::OnTryToWinGame, "try to win");
    Note(Match3Logic::OnWinGame, "win");
    Note(Match3Logic::OnLoseConditionReached, "out of moves");
    Note(Match3Logic::OnLoseConditionReachedSolved, "solved");
    Note(Match3Logic::OnLoseGame, "lose");
    Note(Match3Logic::OnEndBoard, "end board");
    Note(Match3Logic::OnCurrentBoardCleaned, "cleaned");
    Note(Match3Logic::OnNextBoardLoaded, "next board");
    Note(Match3Logic::OnFreeFall, "free fall");
    Note(Match3Logic::OnFreeFallPieceCreated, "piece");
    Note(Match3Logic::OnFreeFallFinished, "finished");
  }

  // What has happened since the last call.
  std::string Story() { return std::exchange(story, ""); }

  void MeetGoal() {
    Goal().isMet = true;
    Goal().CheckWin();
  }
  void LoseLastMove() {
    Moves().remaining = 0;
    Moves().OnLoseChecked();
  }

 private:
  template <class... Args>
  void Note(Event<Args...>& event, const char* name) {
    event.Subscribe(listener.Get(), [this, name](Args... args) {
      story += story.empty() ? name : std::string(", ") + name;
      ((story += " " + Format("{}", args)), ...);
    });
  }

  std::string story;
  Ref<TestGoal> listener;
};

}  // namespace

TEST_F(LevelFlowTest, ALevelBegins) {
  Load({"1 2 / 3 4"});
  EXPECT_FALSE(root->GetBoardData()) << "no board yet";
  StepUntil([this] { return logic->IsMatch3EngineInitialized(); });
  EXPECT_EQ(Story(), "preloaded, loaded");
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  logic->ChangeStateToStarGame();
  EXPECT_TRUE(logic->IsPlaying() && logic->IsMatch3EngineGameStarted());
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  StepSeconds(0.25f);
  EXPECT_EQ(Story(), "start 0");
  StepSeconds(0.1f);
  EXPECT_EQ(Story(), "stable");
}

TEST_F(LevelFlowTest, ALevelThatCannotBeLoadedSaysSo) {
  ExpectError("no such level");
  std::string reason;
  Match3Logic::OnLevelLoadFailed.Subscribe(&world.NewObject("Popup").Add<TestGoal>(),
                                           [&](const std::string& why) { reason = why; });
  Load({});
  level->loader->load = [this] { level->loader->loadError = "no such level"; };
  Step(3);
  EXPECT_EQ(reason, "no such level");
}

TEST_F(LevelFlowTest, ThePauseStopsEverything) {
  Play("5 / _ / _ / _ / _ / _");
  world.clock.timeScale = 0.5f;
  StepUntil([this] { return Board().Tile(0, 0) == nullptr; });
  Story();
  logic->ChangeStateToGamePausedMatch3();
  const std::string before = Board().Text();
  EXPECT_EQ(world.clock.timeScale, 0);
  StepSeconds(2);
  EXPECT_EQ(Board().Text(), before);
  EXPECT_EQ(Story(), "pause True") << "what sleeps in mid-fall is not at rest";

  logic->ResumeFromPause();
  logic->ResumeFromPause();
  EXPECT_EQ(world.clock.timeScale, 0.5f);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  EXPECT_TRUE(logic->IsPlaying() && logic->IsMatch3EngineGameStarted());
  Settle();
  EXPECT_EQ(Board().Text(), BoardText("_ / _ / _ / _ / _ / 5"));
  EXPECT_EQ(Story(), "pause False, stable");
}

TEST_F(LevelFlowTest, WhatIsDecidedDuringThePauseWaitsForPlay) {
  for (const bool isWon : {false, true}) {
    SCOPED_TRACE(isWon);
    Play("1 2 / 3 4");
    Settle();
    logic->ChangeStateToGamePausedMatch3();
    isWon ? MeetGoal() : LoseLastMove();
    StepSeconds(1);
    EXPECT_TRUE(logic->IsPaused());
    logic->ResumeFromPause();
    StepSeconds(1);
    EXPECT_THAT(Story(), ::testing::EndsWith(isWon ? "win" : "out of moves"));
    EndLevel();
  }
}

TEST_F(LevelFlowTest, WonAndFreeFall) {
  Play("1 2 1 / 3 4 3");
  Settle();
  Moves().remaining = 3;
  Story();
  MeetGoal();
  MeetGoal();
  Moves().OnLoseChecked();  // it was the last move as well
  StepUntil([this] { return Moves().IsWon(); });
  EXPECT_EQ(Story(), "try to win, done, stable, win");
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());

  logic->ChangeStateToFreeFall();
  EXPECT_TRUE(logic->IsFreeFall() && LevelHolds::hints.IsHeld());
  StepUntil([this] { return !logic->IsFreeFall(); });
  EXPECT_EQ(Moves().remaining, 0);
  EXPECT_EQ(Story(), "free fall, piece 2000, piece 2000, piece 2000, stable, finished");
  EXPECT_FALSE(logic->IsMatch3EngineGameStarted());
}

TEST_F(LevelFlowTest, AWatchThatIsLetGoStillReportsAndOnlyOnce) {
  Play("1 2 . / 3 4 5");
  EXPECT_TRUE(logic->IsBoardPieceEmpty(0, 2) && !logic->IsBoardPieceEmpty(1, 2));
  Settle();
  for (const bool isAskedAgain : {false, true}) {
    Story();
    logic->AskForStableBoard();
    logic->StopCheckStableBoard();
    EXPECT_FALSE(logic->IsCheckingStableBoard());
    if (isAskedAgain) logic->TryCheckStableBoard();
    StepSeconds(0.25f);
    EXPECT_EQ(Story(), "") << "two watches take as long as one";
    StepSeconds(1);
    EXPECT_EQ(Story(), "stable");
  }
}

TEST_F(LevelFlowTest, AWatchEndsWithItsBoard) {
  Play(std::vector<std::string>{"1 2 3 / 3 4 5", "1 1 1 / 2 3 4"});
  Settle();
  MeetGoal();
  logic->AskForStableBoard();
  logic->ChangeStateToCleanBoard();
  logic->ChangeStateToLoadNextBoard();
  StepSeconds(1);
  EXPECT_EQ(Board().Text(), BoardText("1 1 1 / 2 3 4")) << "nobody has played yet";
}

TEST_F(LevelFlowTest, ABoardIsNotCalmWhileSomebodyHoldsATileInTheAir) {
  Play("1 2 / 3 4 / 5 1");
  Settle();
  TileLock held(*Board().Tile(1, 0), {TileAbility::FALL}, root.Get());
  Board().Tile(2, 0)->Destroy();
  logic->AskForStableBoard();
  StepSeconds(2);
  EXPECT_FALSE(logic->IsBoardStable());
  held.GiveBack();
  Settle();
  EXPECT_EQ(Board().Text(), BoardText("_ 2 / 1 4 / 3 1"));
}

TEST_F(LevelFlowTest, TheLastMatchIsCelebratedBeforeTheWin) {
  Play("1 2 / 3 4");
  Settle();
  Story();
  auto& celebration = world.NewObject("Fireworks").Add<LastMatchEffectController>();
  for (const bool isRunning : {true, false}) {
    celebration.launched = isRunning;
    logic->CheckLastMatchEffectLaunched();
    StepSeconds(1);
    EXPECT_EQ(Story(), isRunning ? "" : "try to win, done, stable, win");
  }
}

TEST_F(LevelFlowTest, OutOfMoves) {
  Play("1 2 / 3 4");
  Settle();
  Story();
  LoseLastMove();
  Settle();
  Step();
  EXPECT_EQ(Story(), "stable, out of moves");
  logic->ChangeStateToPlaying();
  EXPECT_EQ(Story(), "solved");
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());

  // Some were bought while the last one settled.
  LoseLastMove();
  Moves().remaining = 5;
  StepUntil([this] { return logic->IsPlaying(); });
  EXPECT_EQ(Story(), "stable, solved");
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());

  // What a tile still has to do can win the level yet.
  Board().Tile(0, 0)->SetPendingAction(true);
  LoseLastMove();
  StepSeconds(2);
  EXPECT_EQ(Story().find("out of moves"), std::string::npos);
  Goal().isMet = true;
  Board().Tile(0, 0)->SetPendingAction(false);
  StepUntil([this] { return Moves().IsWon(); });
  EXPECT_THAT(Story(), ::testing::EndsWith("solved, try to win, done, stable, win"));

  logic->ChangeStateToLoseGame();
  EXPECT_EQ(Story(), "lose");
}

TEST_F(LevelFlowTest, TheLastMoveOfABoardLeadsToTheNext) {
  Play(std::vector<std::string>{"1 2 / 3 4", "5 1 / 2 3"});
  Settle();
  Moves().start = 7;
  Moves().remaining = 0;
  Story();
  MeetGoal();
  EXPECT_EQ(Story(), "done, end board");
  EXPECT_TRUE(Moves().IsWon()) << "the old board is not lost any more";
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  qv::Board& old = *root->ActiveBoard();

  logic->ChangeStateToHideBoard(0, 1);
  logic->ChangeStateToCleanBoard();
  logic->ChangeStateToLoadNextBoard();
  EXPECT_EQ(Story(), "cleaned 0, next board 1");
  EXPECT_EQ(old.Place().LocalPosition().x, 15);
  EXPECT_FALSE(old.Object().IsActive());
  EXPECT_EQ(Board().Text(), BoardText("5 1 / 2 3"));
  EXPECT_EQ(Moves().start, 7);

  // No move is left for this board: the player is asked at once.
  logic->ChangeStateToShowBoard(0, 1);
  logic->ChangeStateToStarGame();
  Settle();
  Step();
  EXPECT_EQ(Story(), "start 1, stable, out of moves");
  Moves().remaining = 5;
  logic->ChangeStateToPlaying();
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  MeetGoal();
  StepUntil([this] { return Moves().IsWon(); });
  EXPECT_THAT(Story(), ::testing::EndsWith("win"));
}

}  // namespace qv
