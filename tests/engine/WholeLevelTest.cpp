#include "support/StableBoardTest.h"

namespace qv {

namespace {

// Plays whole levels with random moves.
class WholeLevelTest : public StableBoardTest {
 protected:
  // Returns a board of random size with some blockers and holes.
  std::string RandomPicture() {
    const int rows = world.random.Range(5, 10), columns = world.random.Range(5, 10);
    const int obstacles = world.random.Range(0, 15);
    std::string picture = RandomBoard(rows, columns);
    for (std::size_t place = picture.find(" ? "); place != picture.npos;
         place = picture.find(" ? ", place + 1))
      if (world.random.Range(0, 100) < obstacles) picture[place + 1] = world.random.Range(0, 2) ? 'M' : '.';
    return picture;
  }

  void MakeMove() {
    // If no move is left, this also waits for the reshuffle.
    StepUntil([this] { return logic->IsBoardStable() && HasMove(); });
    ASSERT_FALSE(HasMatch()) << Board().Text();
    const auto move = moves->FindOneRandomPossibleMatch();
    const int movesBefore = movesMade;
    ASSERT_TRUE(swaps->TryToMoveTile(move->toMoveTile.Get(), move->directionToMove)) << Board().Text();
    Settle();
    ASSERT_EQ(movesMade, movesBefore + 1) << Board().Text();
  }

  int movesMade = 0;
};

}  // namespace

TEST_F(WholeLevelTest, NeverGetsStuckWithoutMoves) {
  int reshuffles = 0;
  SceneObject& listener = world.NewObject("Listener");
  BoardAnimations::OnUserPerformedNewMove.Subscribe(&listener, [this](auto&, auto) { ++movesMade; });
  BoardShuffleController::OnBoardShuffleFinished.Subscribe(&listener, [&] { ++reshuffles; });
  for (int number = 0; number < 100 && !HasFailure(); ++number) {
    const std::string picture = RandomPicture();
    // With fewer colours a cascade can go on for minutes.
    setup.colors = world.random.Range(4, 8);
    SCOPED_TRACE(Format("level {} with {} colours: {}", number, setup.colors, picture));
    Play(picture);
    for (int move = 0; move < 20 && !HasFailure(); ++move) MakeMove();
    EndLevel();
  }
  EXPECT_GT(reshuffles, 0);
}

// Makes random swaps without waiting for the board to settle, and pauses in between.
TEST_F(WholeLevelTest, SurvivesRandomInputAndPauses) {
  for (int level = 0; level < 10; ++level) {
    SCOPED_TRACE(level);
    frameTime = 1 / std::array{20.0f, 60.0f, 144.0f}[static_cast<std::size_t>(level) % 3];
    Play("?s ?s ?s . ?s ?s / ? ? # . ? ? / ? ? ? ? ? ? / ? # ? ? # ? / ? ? ? ? ? ?");
    for (int frame = 0; frame < 1200; ++frame) {
      Step();
      const int row = world.random.Range(0, 5), column = world.random.Range(0, 6);
      const int direction = world.random.Range(0, 4);
      if (Board().Tile(row, column)) Swap(row, column, static_cast<TileMoveDirection>(direction));
      // Also destroy random tiles, even moving ones, as effects do.
      AbstractTile* hit = Board().Tile(column % 5, row);
      if (frame % 20 == 0 && hit) hit->Destroy();
      if (frame % 100 == 50) logic->ChangeStateToGamePausedMatch3();
      if (frame % 100 == 60) logic->ResumeFromPause();
    }
    Settle();
    const std::string text = Board().Text();
    EXPECT_EQ(text.find('_'), std::string::npos) << text;
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) {
      EXPECT_FALSE(tile->isTileSwitching || tile->IsMoving()) << text;
      EXPECT_EQ(tile->Place().LocalPosition(), tile->BoardPiece()->LocalPosition()) << text;
    }
    EndLevel();
  }
}

}  // namespace qv
