#include "support/CalmBoardTest.h"

namespace qv {

namespace {

class ReshuffleTest : public CalmBoardTest {
 protected:
  void SetUp() override {
    Note(BoardShuffleController::OnBoardShuffleRequired, "required");
    Note(BoardShuffleController::OnBoardPreparedToWork, "prepared");
    Note(BoardShuffleController::OnBoardShuffleFinished, "finished");
    Note(BoardShuffleController::OnBoardShuffleFailed, "failed");
  }

  void Note(Event<>& event, const char* name) {
    event.Subscribe(&listener, [this, name] { story += story.empty() ? name : std::string(", ") + name; });
  }
  std::string Story() { return std::exchange(story, ""); }

  // The board's shape: all that isn't an ordinary tile, at its place.
  static std::string Shape(std::string board) {
    for (char& letter : board)
      if (letter >= '1' && letter <= '9') letter = '?';
    return board;
  }

  std::string story;
  SceneObject& listener = world.NewObject("Listener");
};

}  // namespace

TEST_F(ReshuffleTest, ANewBoardIsPutRight) {
  for (const char* picture : {
           "1 1 1 2 / 3 4 5 3 / 2 1 4 5",                      // a line
           "1 1 2 3 / 1 1 3 2 / 4 5 4 5",                      // a square
           "1 2 3 4 / 3 4 5 1 / 5 1 2 3 / 2 3 4 5",            // no move
           "1 1 1 1 / 1 1 1 1 / 1 1 1 1",                      // one colour
           "1 M 2 . / 2 3 M 4 / M 4 5 1 / . 1 2 M / 3 5 M 1",  // hardly a place for a move
           "1 2 M / 3 M M / 4 M M",                            // only one place
       }) {
    SCOPED_TRACE(picture);
    Play(picture);
    Step();
    EXPECT_EQ(Story(), "prepared");
    EXPECT_FALSE(HasMatch()) << Board().Text();
    EXPECT_TRUE(HasMove()) << Board().Text();
    EXPECT_EQ(Shape(Board().Text()), Shape(BoardText(picture)));
    Settle();
    EXPECT_EQ(Shape(Board().Text()), Shape(BoardText(picture))) << "nothing was destroyed";
    EndLevel();
  }
}

TEST_F(ReshuffleTest, AMatchIsUndoneEvenWhereEveryColourWouldMatch) {
  setup.colors = 3;
  setup.eachBoard = [](SceneObject& board) {
    for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) tile->isTrigger = tile->tileType != 0;
  };
  Play("3 2 1 2 1 / B2 H2 2 3 3 / 1 3 1 2 1");
  Step();
  EXPECT_FALSE(HasMatch()) << Board().Text();
}

TEST_F(ReshuffleTest, TheLastAttemptMayUseThePlaceOfAPowerTile) {
  setup.eachBoard = [](SceneObject& board) {
    for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) tile->isTrigger = tile->tileType != 0;
  };
  Play("1 H2 3 4");
  Step();
  EXPECT_TRUE(HasMove()) << Board().Text();
}

TEST_F(ReshuffleTest, ATileCountsForAsManyInItsNewColour) {
  setup.eachBoard = [](SceneObject& board) {
    for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) tile->tileValue = 3;
  };
  Play("1 1 1 2 / 3 4 5 3 / 2 1 4 5");
  Step();
  EXPECT_FALSE(HasMatch()) << Board().Text();
  for (const AbstractTile* tile : Board().Data().GetAllTilesInBoard()) EXPECT_EQ(tile->tileValue, 3);
}

TEST_F(ReshuffleTest, ALevelThatIsWonIsNotShuffled) {
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1");
  Settle();
  Story();
  logic->ChangeStateToWinGame();
  TakeAllMovesAway();
  StepSeconds(3);
  EXPECT_EQ(Story(), "");
}

TEST_F(ReshuffleTest, ABoardWithoutAMoveIsShuffled) {
  Play("1 1 2 1 M / 2 3 4 5 2 / 3 . 5 1 3 / 4 5 1 2 4");
  Settle();
  Story();
  StepSeconds(2);
  EXPECT_EQ(Story(), "") << "there is a move";

  Hold busy(LevelHolds::reshuffle, &listener);
  TakeAllMovesAway();
  Settle();
  StepSeconds(2);
  EXPECT_EQ(Story(), "");
  busy.GiveBack();
  StepUntil([] { return BoardShuffleController::IsBoardReshuffling(); }, 0.6f);
  EXPECT_EQ(Story(), "required");
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  EXPECT_FALSE(logic->IsBoardStable());
  const std::string before = Board().Text();
  StepSeconds(0.45f);
  EXPECT_EQ(Board().Text(), before);
  EXPECT_LT(Board().Tile(0, 0)->Model()->Place().LocalScale().x, 0.1f);
  StepSeconds(0.1f);
  EXPECT_NE(Board().Text(), before);
  EXPECT_EQ(Story(), "prepared");

  Settle();
  EXPECT_EQ(Story(), "finished");
  EXPECT_EQ(Shape(Board().Text()), Shape(before));
  EXPECT_TRUE(HasMove() && !HasMatch()) << Board().Text();
  EXPECT_EQ(LevelHolds::Describe(), "");
  for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) {
    EXPECT_TRUE(tile->IsEnabled());
    EXPECT_EQ(tile->Place().LocalPosition(), tile->BoardPiece()->LocalPosition());
    EXPECT_EQ(tile->Model()->Place().LocalScale(), vec3(1));
  }
}

TEST_F(ReshuffleTest, ALineOfPowerTilesIsParted) {
  Play("1 2 3 4 5 4 4");
  world.Find<BoardShuffleController>()->maxConsecutiveShuffles = 99;
  for (int shuffle = 0; shuffle < 10; ++shuffle) {
    Settle();
    // Nearly half of all orders hold a line of these four, which have no other colour to take.
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) {
      const int column = tile->Position().col;
      tile->isTrigger = column % 2 == 0;
      tile->tileColor = tile->isTrigger ? 1 : 2 + column / 2;
    }
    Story();
    logic->AskForStableBoard();
    StepUntil([this] { return story.find("prepared") != story.npos; });
    EXPECT_FALSE(HasMatch()) << Board().Text();
  }
}

TEST_F(ReshuffleTest, WaitsForWhatIsShownBefore) {
  Hold message;
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(
      &listener, [&] { message = Hold(BoardShuffleController::actionsBeforeShuffle, &listener); });
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1");
  Settle();
  TakeAllMovesAway();
  StepUntil([&] { return message.IsHolding(); });
  const std::string before = Board().Text();
  StepSeconds(3);
  EXPECT_EQ(Board().Text(), before);
  message.GiveBack();
  StepSeconds(0.6f);
  EXPECT_NE(Board().Text(), before);
}

TEST_F(ReshuffleTest, AHopelessBoardSaysSoAndIsNotFrozen) {
  ExpectError("Max Shuffle Retries reached (20)");
  ExpectError("Numero de shuffle consecutivos alcanzado");
  Play("1 2 / 3 M");
  StepUntil([this] { return story.find("failed") != story.npos; });
  StepSeconds(20);
  EXPECT_EQ(
      Story(),
      "prepared, required, prepared, finished, required, prepared, finished, required, prepared, finished, "
      "required, prepared, finished, required, prepared, finished, failed");
  EXPECT_TRUE(logic->IsPlaying() && !LevelHolds::tileInput.IsHeld());

  // The player goes on: perhaps something has changed.
  EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
  StepSeconds(5);
  EXPECT_EQ(Story(), "required, prepared, finished, failed");
}

TEST_F(ReshuffleTest, TheFifthInARowCountsAsFailed) {
  ExpectError("Numero de shuffle consecutivos alcanzado");
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1 / 2 3 4 5");
  Settle();
  for (int i = 1; i <= 5; ++i) {
    Story();
    TakeAllMovesAway();
    StepUntil([this] { return story.find("finished") != story.npos; });
    EXPECT_EQ(story.find("failed") != story.npos, i == 5) << i;
    Settle();
    EXPECT_TRUE(HasMove());
    EXPECT_FALSE(LevelHolds::reshuffle.IsHeld()) << "there is a move, so all is well";
  }
}

}  // namespace qv
