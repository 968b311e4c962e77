/*
 * Plays levels whose boards change during the game: rows and columns are removed at certain move
 * counts, walls advance, or the view scrolls on when the score rises. Begin starts a level and
 * finds its shrinking controller, which stays empty in levels without one. MakeMoveLeaving then
 * brings the level to an exact number of remaining moves, since that number decides when a line
 * goes. The tests compare the cells left and the announced countdown with it.
 */
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "levelflow/megaboard/StepsMegaBoardLevel.h"
#include "levelflow/pipes/PipeCounterController.h"
#include "levelflow/shrinking/WallPressBoardController.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/floors/FloorRenderers.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

class ChangingBoardsTest : public LevelTest {
 protected:
  void Begin(const char* chapter, int number, float frameRate = 20) {
    Choose(chapter, number);
    // The player advances the game by this many seconds per step, so a low frame rate means long
    // steps.
    player.emplace(world, 1 / frameRate);
    ASSERT_TRUE(player->WaitForTurn());
    shrinking = world.Find<DynamicBoardController>();
  }
  void TearDown() override {
    player.reset();
    ExpectNothingLeft();
    // A block on reductions that outlives its level would also stop them in later tests.
    EXPECT_TRUE(DynamicBoardController::CanReduceBoard());
    LevelTest::TearDown();
  }

  void MakeMoveLeaving(int moves) {
    // The move itself costs one: to end at 21, the count is set to 22 first.
    Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(moves + 1);
    ASSERT_TRUE(player->MakeMove());
    ASSERT_TRUE(player->WaitForTurn());
  }
  int CellsLeft() const {
    // Removed cells are null and count as false, so this counts the cells that still exist.
    return static_cast<int>(std::ranges::count_if(player->Board().GetAllPiecesInBoard(), std::identity()));
  }

  std::optional<LevelPlayer> player;
  Ref<DynamicBoardController> shrinking;
};

TEST_F(ChangingBoardsTest, RowIsRemovedOnceAtItsMoveCount) {
  Begin("Drennos", 30);
  EXPECT_EQ(shrinking->MovesUntilNextLine(), 4) << "must match the number in the level's tutorial";
  MakeMoveLeaving(21);
  EXPECT_EQ(CellsLeft(), 81);
  // The first row goes at 20 remaining moves, which is one move away from 21.
  EXPECT_EQ(shrinking->MovesUntilNextLine(), 1);
  MakeMoveLeaving(20);
  // The board loses one row of nine cells: 81 - 9 = 72.
  EXPECT_EQ(CellsLeft(), 72);
  EXPECT_FALSE(player->Board().At(8, 0));
  // The count is raised and reaches 20 a second time. The row for 20 is already gone, so the board
  // must keep its size and the countdown must point to 16, four moves on.
  MakeMoveLeaving(20);
  EXPECT_EQ(CellsLeft(), 72);
  EXPECT_EQ(shrinking->MovesUntilNextLine(), 4) << "a row that is already gone must not be announced again";
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(21);  // the player has bought moves
  ASSERT_TRUE(player->MakeMove());
  for (int frame = 0; frame < 20; ++frame) {
    Step();
    // An empty optional compares less than any number, so this also fails if the countdown
    // disappears.
    EXPECT_GT(shrinking->MovesUntilNextLine(), 0);
  }
  ASSERT_TRUE(player->WaitForTurn());
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(4);
  // At 4 moves no removal lies ahead. At 9 the next one is a single move away, at 8.
  EXPECT_EQ(shrinking->MovesUntilNextLine(), std::nullopt);
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(9);
  EXPECT_EQ(shrinking->MovesUntilNextLine(), 1);
  Match3Logic::OnWinGame();
  EXPECT_EQ(shrinking->MovesUntilNextLine(), std::nullopt)
      << "the free fall after a win must not remove rows";
}

// On the expert difficulty, the level starts with exactly the number of moves at which the first row would be
// removed.
TEST_F(ChangingBoardsTest, CounterIsZeroOnlyWhileRowIsRemoved) {
  // Begin is not used here, because it would wait for the first turn without recording the
  // countdown.
  Choose("Drennos", 30, BlackBoard::Expert);
  player.emplace(world, 1 / 20.0f);
  std::vector<int> said;
  // Steps until the player's turn and returns the countdown values seen on the way, with repeats
  // in a row dropped. The controller is looked up in every step, since it may not exist yet while
  // the level starts.
  const auto awaitTurn = [&] {
    while (!player->IsMyTurn()) {
      Step();
      shrinking = world.Find<DynamicBoardController>();
      const std::optional<int> moves = shrinking ? shrinking->MovesUntilNextLine() : std::nullopt;
      if (moves && (said.empty() || said.back() != *moves)) said.push_back(*moves);
    }
    return std::exchange(said, {});
  };
  EXPECT_THAT(awaitTurn(), testing::ElementsAre(4));
  ASSERT_TRUE(player->MakeMove());
  EXPECT_THAT(awaitTurn(), testing::ElementsAre(4, 3));
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(21);  // the player has bought moves
  ASSERT_TRUE(player->MakeMove());
  // The move takes the count from 21 to 20: the countdown shows 1, then 0 while the row goes, then
  // 4 for the next row.
  EXPECT_THAT(awaitTurn(), testing::ElementsAre(1, 0, 4));
}

TEST_F(ChangingBoardsTest, ReductionsRunInSequenceAndKeepLastLines) {
  Begin("Drennos", 30);
  // While this hold lasts, both requested reductions have to wait, so the board still has 81 cells
  // after two seconds.
  Hold creature(DynamicBoardController::reductionBlock, shrinking.Get());
  shrinking->StartAction(1);
  // This asks for more lines than the board has. The reductions must stop by themselves and leave
  // 27 cells, a third of the board.
  shrinking->StartAction(20);
  StepSeconds(2);
  EXPECT_EQ(CellsLeft(), 81);
  creature.Release();
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(CellsLeft(), 27);
}

TEST_F(ChangingBoardsTest, SpawnersMoveDownWithTheTopRow) {
  Begin("Vellumor", 25);
  // The two reductions are taken in turn, so StartAction(2) removes one line from the top and one
  // from the left.
  shrinking->reductions = {{ReduceKind::TopToBottom}, {ReduceKind::LeftToRight}};
  shrinking->StartAction(2);
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(CellsLeft(), 6 * 7);
  MakeMoveLeaving(14);
  // After a move every remaining cell must be filled again, which works only if new tiles enter at
  // the new top row.
  EXPECT_EQ(player->Board().GetAllTilesInBoard().size(), 6u * 7);
}

TEST_F(ChangingBoardsTest, WallsMovePerCountUnlessDelayedByPipes) {
  Owner listening;
  std::vector<int> steps;
  // Subscribed before Begin, so that the step at the start of the level, 16, is recorded too.
  WallPressSteps::OnWallShouldMove.Subscribe(&listening, [&](int count) { steps.push_back(count); });
  Begin("Vellumor", 25);
  // Reaching 15 twice must move the walls once.
  for (const int moves : {15, 15, 14}) MakeMoveLeaving(moves);
  const auto& press = static_cast<WallPressBoardController&>(*shrinking);
  EXPECT_EQ(press.WallActionsDelay(), 0);
  // With the walls held back, the move to 13 adds no further step.
  PipeCounterController::OnWallsHeldBack(11);
  MakeMoveLeaving(13);
  EXPECT_THAT(steps, testing::ElementsAre(16, 15, 14));
}

TEST_F(ChangingBoardsTest, SleepingCratesAreVisible) {
  Begin("Drennos", 28);
  const auto cells = world.FindAll<SleepingPieceRenderer>();
  EXPECT_EQ(cells.size(), 21u);
  EXPECT_EQ(std::ranges::count_if(cells, [](const auto& cell) { return cell->dream->sprite != nullptr; }), 5);
}

TEST_F(ChangingBoardsTest, ScoreScrollsBoardEvenAtLowFrameRates) {
  Begin("Vellumor", 22, 6);
  // A tile is in play if the camera shows it and it can be a target; scrolling has to update both.
  const auto isInPlay = [&](int column) {
    const AbstractTile& tile = *player->Board().At(1, column)->Tile();
    return !tile.outOfCamera && tile.CanBeTarget();
  };
  EXPECT_TRUE(isInPlay(7));
  EXPECT_FALSE(isInPlay(8));

  // This score is high enough for the last step, so column 12 becomes the first one in play and
  // MoveToNextStep finds nothing further.
  world.Find<ScoreSystem>()->SetScore(46000);
  Step(3);
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  ASSERT_TRUE(player->WaitForTurn());
  auto& level = *world.Find<StepsMegaBoardLevel>();
  // The comparison is exact: even with steps of a sixth of a second, the movement must end on the
  // cell and not beyond it.
  EXPECT_EQ(level.movingObject->Place().Position(), player->Board().At(0, 12)->Place().Position());
  EXPECT_FALSE(isInPlay(11));
  EXPECT_TRUE(isInPlay(12));
  EXPECT_FALSE(level.MoveToNextStep());
}

TEST_F(ChangingBoardsTest, ScoreScrollsBoardDuringFastPlay) {
  Begin("Vellumor", 22);
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(99);
  world.Find<ScoreSystem>()->SetScore(6000);
  const auto& level = *world.Find<StepsMegaBoardLevel>();
  for (int frames = 0; frames < 200 && level.currentStepIndex < 1; ++frames) {
    // Moves follow as soon as input is free, without waiting for the board to settle. The scroll
    // must still get its chance within 200 rounds.
    if (!LevelHolds::tileInput.IsHeld()) player->MakeMove();
    Step();
  }
  EXPECT_EQ(level.currentStepIndex, 1);
}

TEST_F(ChangingBoardsTest, OffscreenColorBombIsNotAPossibleMove) {
  Begin("Vellumor", 22, 30);
  // Column 8 is the first one outside the view at the start of this level.
  AbstractTile& beyond = *player->Board().At(1, 8)->Tile();
  beyond.tileType = TileKind::COLOR_BOMB;
  for (const PossibleMatch& move : Match3Manager::Instance()->matchesController->FindPossibleMatches())
    EXPECT_NE(move.toMoveTile.Get(), &beyond);
  beyond.tileType = TileKind::NORMAL;
}

}  // namespace

}  // namespace qv
