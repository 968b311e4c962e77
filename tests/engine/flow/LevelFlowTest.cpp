/*
 * Tests the states of a level from loading to winning or losing, and the order in which they are
 * reported. The fixture subscribes to the events of Match3Logic and joins their names and
 * arguments into one string, which TakeEvents returns and clears, so each comparison covers what
 * happened since the last one. MeetGoal and UseUpMoves bring about a win or a loss without real
 * moves. Many results wait until the board is stable, so the tests must step time between causing
 * something and reading the events. Going on to another board takes a fixed series of state
 * changes: hide, clean, load, show and start.
 */
#include "engine/flow/LastMatchEffectController.h"
#include "support/PlayTest.h"

namespace qv {

namespace {

class LevelFlowTest : public PlayTest {
 protected:
  void SetUp() override {
    // The subscriptions belong to this object in the test's world, so they are not tied to one
    // level and also cover tests that play several.
    listener = world.NewObject("Listener").Add<TestGoal>();
    Record(Match3Logic::OnLevelPreLoaded, "preloaded");
    Record(Match3Logic::OnLevelLoaded, "loaded");
    Record(Match3Logic::OnStartGame, "start");
    Record(Match3Logic::OnPauseGame, "pause");
    Record(Match3Logic::OnBoardDone, "done");
    Record(Match3Logic::OnStableBoard, "stable");
    Record(Match3Logic::OnTryToWinGame, "try to win");
    Record(Match3Logic::OnWinGame, "win");
    Record(Match3Logic::OnLoseConditionReached, "out of moves");
    Record(Match3Logic::OnLoseConditionReachedSolved, "solved");
    Record(Match3Logic::OnLoseGame, "lose");
    Record(Match3Logic::OnEndBoard, "end board");
    Record(Match3Logic::OnCurrentBoardCleaned, "cleaned");
    Record(Match3Logic::OnNextBoardLoaded, "next board");
    Record(Match3Logic::OnFreeFall, "free fall");
    Record(Match3Logic::OnFreeFallPieceCreated, "piece");
    Record(Match3Logic::OnFreeFallFinished, "finished");
  }

  // Returns the events since the last call.
  std::string TakeEvents() { return std::exchange(events, ""); }

  // Setting the flag alone does nothing visible; CheckWin makes the level look at it now instead
  // of after a move.
  void MeetGoal() {
    Goal().isMet = true;
    Goal().CheckWin();
  }
  void UseUpMoves() {
    Moves().remaining = 0;
    Moves().OnLoseChecked();
  }

 private:
  template <class... Args>
  void Record(Event<Args...>& event, const char* name) {
    // The name is kept as a bare pointer, which works because the callers pass string literals.
    event.Subscribe(listener.Get(), [this, name](Args... args) {
      // Events are separated by commas and arguments follow after a space, so a start event with
      // the argument 0 gives "start 0" and a pause gives "pause True".
      events += events.empty() ? name : std::string(", ") + name;
      ((events += " " + Format("{}", args)), ...);
    });
  }

  std::string events;
  Ref<TestGoal> listener;
};

}  // namespace

TEST_F(LevelFlowTest, StartsLevel) {
  Load({"1 2 / 3 4"});
  EXPECT_FALSE(root->GetBoardData());
  StepUntil([this] { return logic->IsMatch3EngineInitialized(); });
  EXPECT_EQ(TakeEvents(), "preloaded, loaded");
  // Loading ends with input still held. It is released only when the game is started explicitly.
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  logic->ChangeStateToStarGame();
  EXPECT_TRUE(logic->IsPlaying() && logic->IsMatch3EngineGameStarted());
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  // The first stable report comes between 0.25 and 0.35 seconds after the start, so the two waits
  // separate it from the start event.
  StepSeconds(0.25f);
  EXPECT_EQ(TakeEvents(), "start 0");
  StepSeconds(0.1f);
  EXPECT_EQ(TakeEvents(), "stable");
}

TEST_F(LevelFlowTest, ReportsLevelLoadErrors) {
  ExpectError("no such level");
  std::string reason;
  Match3Logic::OnLevelLoadFailed.Subscribe(&world.NewObject("Popup").Add<TestGoal>(),
                                           [&](const std::string& why) { reason = why; });
  Load({});
  // The loader is replaced before the first frame runs, so the failure happens during normal
  // loading.
  level->loader->load = [this] { level->loader->loadError = "no such level"; };
  Step(3);
  EXPECT_EQ(reason, "no such level");
}

TEST_F(LevelFlowTest, PauseFreezesBoard) {
  Play("5 / _ / _ / _ / _ / _");
  // An unusual speed shows whether resuming brings back the earlier time scale or just sets it to
  // 1.
  world.clock.timeScale = 0.5f;
  // Wait until the tile has left the top cell, so that the pause catches it in mid-fall.
  StepUntil([this] { return Board().Tile(0, 0) == nullptr; });
  TakeEvents();
  logic->ChangeStateToGamePausedMatch3();
  const std::string before = Board().Text();
  EXPECT_EQ(world.clock.timeScale, 0);
  StepSeconds(2);
  EXPECT_EQ(Board().Text(), before);
  EXPECT_EQ(TakeEvents(), "pause True") << "a board that is paused in mid-fall is not stable";

  logic->ResumeFromPause();
  // The second call must have no effect: "pause False" is expected once, and the time scale must
  // not be overwritten.
  logic->ResumeFromPause();
  EXPECT_EQ(world.clock.timeScale, 0.5f);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  EXPECT_TRUE(logic->IsPlaying() && logic->IsMatch3EngineGameStarted());
  Settle();
  EXPECT_EQ(Board().Text(), BoardText("_ / _ / _ / _ / _ / 5"));
  EXPECT_EQ(TakeEvents(), "pause False, stable");
}

TEST_F(LevelFlowTest, WinAndLossDuringPauseWaitForResume) {
  for (const bool isWon : {false, true}) {
    SCOPED_TRACE(isWon);
    Play("1 2 / 3 4");
    Settle();
    logic->ChangeStateToGamePausedMatch3();
    isWon ? MeetGoal() : UseUpMoves();
    StepSeconds(1);
    EXPECT_TRUE(logic->IsPaused());
    logic->ResumeFromPause();
    StepSeconds(1);
    // Only the end is compared, as the pause and stable board events before it do not matter here.
    EXPECT_THAT(TakeEvents(), ::testing::EndsWith(isWon ? "win" : "out of moves"));
    EndLevel();
  }
}

TEST_F(LevelFlowTest, WinIsFollowedByFreeFall) {
  Play("1 2 1 / 3 4 3");
  Settle();
  Moves().remaining = 3;
  TakeEvents();
  MeetGoal();
  // Meeting the goal twice must still give a single series of win events.
  MeetGoal();
  Moves().OnLoseChecked();  // the winning move was also the last one
  StepUntil([this] { return Moves().IsWon(); });
  // The board counts as done before it is stable, but the win itself waits for the stable board.
  EXPECT_EQ(TakeEvents(), "try to win, done, stable, win");
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());

  logic->ChangeStateToFreeFall();
  EXPECT_TRUE(logic->IsFreeFall() && LevelHolds::hints.IsHeld());
  StepUntil([this] { return !logic->IsFreeFall(); });
  EXPECT_EQ(Moves().remaining, 0);
  // Each of the three moves left over becomes one piece worth 2000, and the fall finishes after
  // the board is stable again.
  EXPECT_EQ(TakeEvents(), "free fall, piece 2000, piece 2000, piece 2000, stable, finished");
  EXPECT_FALSE(logic->IsMatch3EngineGameStarted());
}

TEST_F(LevelFlowTest, StoppedStableBoardCheckStillReportsOnce) {
  Play("1 2 . / 3 4 5");
  EXPECT_TRUE(logic->IsBoardPieceEmpty(0, 2) && !logic->IsBoardPieceEmpty(1, 2));
  Settle();
  // Stopping ends the running check, but the request for it is not lost: the report comes later,
  // and once. In the second round another request follows the stop, and it must neither speed up
  // the report nor double it.
  for (const bool isAskedAgain : {false, true}) {
    TakeEvents();
    logic->AskForStableBoard();
    logic->StopCheckStableBoard();
    EXPECT_FALSE(logic->IsCheckingStableBoard());
    if (isAskedAgain) logic->TryCheckStableBoard();
    StepSeconds(0.25f);
    EXPECT_EQ(TakeEvents(), "") << "a stopped or repeated check must not report earlier";
    StepSeconds(1);
    EXPECT_EQ(TakeEvents(), "stable");
  }
}

TEST_F(LevelFlowTest, StableBoardCheckEndsWithItsBoard) {
  // The second board contains a ready match, 1 1 1, so a check left over from the first board
  // would betray itself by destroying it.
  Play(std::vector<std::string>{"1 2 3 / 3 4 5", "1 1 1 / 2 3 4"});
  Settle();
  MeetGoal();
  // The check is requested just before the boards change, so it is still running when its board is
  // cleaned away.
  logic->AskForStableBoard();
  logic->ChangeStateToCleanBoard();
  logic->ChangeStateToLoadNextBoard();
  StepSeconds(1);
  EXPECT_EQ(Board().Text(), BoardText("1 1 1 / 2 3 4"))
      << "the old board's check must not destroy matches on the new board";
}

TEST_F(LevelFlowTest, LockedFloatingTileKeepsBoardUnstable) {
  Play("1 2 / 3 4 / 5 1");
  Settle();
  // The lock keeps tile 3 in the air once the tile below it is gone. A gap under a tile that
  // cannot fall yet must not count as stable.
  TileLock held(*Board().Tile(1, 0), {TileAbility::FALL}, root.Get());
  Board().Tile(2, 0)->Destroy();
  logic->AskForStableBoard();
  StepSeconds(2);
  EXPECT_FALSE(logic->IsBoardStable());
  held.Release();
  Settle();
  // After the release, 3 drops to the bottom and 1 follows it down by one cell.
  EXPECT_EQ(Board().Text(), BoardText("_ 2 / 1 4 / 3 1"));
}

TEST_F(LevelFlowTest, WinWaitsForLastMatchEffect) {
  Play("1 2 / 3 4");
  Settle();
  TakeEvents();
  auto& celebration = world.NewObject("Fireworks").Add<LastMatchEffectController>();
  // While the effect is marked as launched, the win is held back without any event. The same call
  // with the mark removed lets the whole series through.
  for (const bool isRunning : {true, false}) {
    celebration.launched = isRunning;
    logic->CheckLastMatchEffectLaunched();
    StepSeconds(1);
    EXPECT_EQ(TakeEvents(), isRunning ? "" : "try to win, done, stable, win");
  }
}

TEST_F(LevelFlowTest, OutOfMoves) {
  Play("1 2 / 3 4");
  Settle();
  TakeEvents();
  UseUpMoves();
  Settle();
  // The loss is reported a frame after the board is stable, so settling alone is not enough.
  Step();
  EXPECT_EQ(TakeEvents(), "stable, out of moves");
  // Returning to play is how a loss is called off, and it raises the solved event.
  logic->ChangeStateToPlaying();
  EXPECT_EQ(TakeEvents(), "solved");
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());

  // The player has bought moves while the board settled after the last one.
  UseUpMoves();
  // The moves arrive before the board is stable, so the loss is never announced and the level goes
  // straight to solved.
  Moves().remaining = 5;
  StepUntil([this] { return logic->IsPlaying(); });
  EXPECT_EQ(TakeEvents(), "stable, solved");
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());

  // The pending action of a tile can still win the level.
  Board().Tile(0, 0)->SetPendingAction(true);
  UseUpMoves();
  // Long enough for a loss to be reported if the pending action did not hold it back.
  StepSeconds(2);
  EXPECT_EQ(TakeEvents().find("out of moves"), std::string::npos);
  Goal().isMet = true;
  Board().Tile(0, 0)->SetPendingAction(false);
  StepUntil([this] { return Moves().IsWon(); });
  EXPECT_THAT(TakeEvents(), ::testing::EndsWith("solved, try to win, done, stable, win"));

  logic->ChangeStateToLoseGame();
  EXPECT_EQ(TakeEvents(), "lose");
}

TEST_F(LevelFlowTest, WinningWithLastMoveLeadsToNextBoard) {
  Play(std::vector<std::string>{"1 2 / 3 4", "5 1 / 2 3"});
  Settle();
  // Seven is an arbitrary mark that shows later whether the number of starting moves is carried
  // over to the second board.
  Moves().start = 7;
  Moves().remaining = 0;
  TakeEvents();
  MeetGoal();
  // Another board follows, so this win ends the board and not the level: there is no "win" among
  // the events.
  EXPECT_EQ(TakeEvents(), "done, end board");
  EXPECT_TRUE(Moves().IsWon()) << "winning with the last move must not count as a loss";
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  // Keep the first board, because ActiveBoard changes when the next one is loaded.
  qv::Board& old = *root->ActiveBoard();

  logic->ChangeStateToHideBoard(0, 1);
  logic->ChangeStateToCleanBoard();
  logic->ChangeStateToLoadNextBoard();
  EXPECT_EQ(TakeEvents(), "cleaned 0, next board 1");
  EXPECT_EQ(old.Place().LocalPosition().x, 15);
  // The old board is moved aside and switched off but still exists, so the reference can be used
  // here.
  EXPECT_FALSE(old.Object().IsActive());
  EXPECT_EQ(Board().Text(), BoardText("5 1 / 2 3"));
  EXPECT_EQ(Moves().start, 7);

  // The second board starts with no moves left, so the level is out of moves immediately.
  logic->ChangeStateToShowBoard(0, 1);
  logic->ChangeStateToStarGame();
  Settle();
  Step();
  EXPECT_EQ(TakeEvents(), "start 1, stable, out of moves");
  Moves().remaining = 5;
  logic->ChangeStateToPlaying();
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  MeetGoal();
  StepUntil([this] { return Moves().IsWon(); });
  // No board is left after the second one, so meeting the goal now wins the level.
  EXPECT_THAT(TakeEvents(), ::testing::EndsWith("win"));
}

}  // namespace qv
