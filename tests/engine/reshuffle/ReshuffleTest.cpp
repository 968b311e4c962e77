/*
 * Checks how a board gets into a playable state, at the start of a level and again when no move is
 * left. The fixture writes the four shuffle events into one string, so a test can compare their
 * order and number while it steps the game. A reshuffle is announced as required, swaps its tiles
 * and reports prepared, and ends with finished, followed by failed if it gives up. Settings in
 * setup must be made before Play, because the board is built there.
 */
#include "support/StableBoardTest.h"

namespace qv {

namespace {

class ReshuffleTest : public StableBoardTest {
 protected:
  void SetUp() override {
    Record(BoardShuffleController::OnBoardShuffleRequired, "required");
    Record(BoardShuffleController::OnBoardPreparedToWork, "prepared");
    Record(BoardShuffleController::OnBoardShuffleFinished, "finished");
    Record(BoardShuffleController::OnBoardShuffleFailed, "failed");
  }

  void Record(Event<>& event, const char* name) {
    // The name is kept as a pointer, so it must outlive the subscription, as string literals do.
    event.Subscribe(&listener, [this, name] { events += events.empty() ? name : std::string(", ") + name; });
  }
  // Reading also clears the text, so a check covers just the events since the previous one.
  std::string TakeEvents() { return std::exchange(events, ""); }

  // Replaces all ordinary tiles with question marks, which leaves the shape of the board.
  static std::string Shape(std::string board) {
    // Digits after a power tile's letter are replaced too: "B1 M 3" becomes "B? M ?". Blockers,
    // holes and the letters of power tiles still have to match.
    for (char& letter : board)
      if (letter >= '1' && letter <= '9') letter = '?';
    return board;
  }

  std::string events;
  SceneObject& listener = world.NewObject("Listener");
};

}  // namespace

TEST_F(ReshuffleTest, NewBoardHasAMoveAndNoMatches) {
  for (const char* picture : {
           "1 1 1 2 / 3 4 5 3 / 2 1 4 5",                      // a line
           "1 1 2 3 / 1 1 3 2 / 4 5 4 5",                      // a square
           "1 2 3 4 / 3 4 5 1 / 5 1 2 3 / 2 3 4 5",            // no move
           "1 1 1 1 / 1 1 1 1 / 1 1 1 1",                      // one colour
           "1 M 2 . / 2 3 M 4 / M 4 5 1 / . 1 2 M / 3 5 M 1",  // few places for a move
           "1 2 M / 3 M M / 4 M M",                            // only one place for a move
       }) {
    SCOPED_TRACE(picture);
    Play(picture);
    Step();
    // The first preparation happens within one step and is not announced as a reshuffle: neither
    // required nor finished may appear.
    EXPECT_EQ(TakeEvents(), "prepared");
    EXPECT_FALSE(HasMatch()) << Board().Text();
    EXPECT_TRUE(HasMove()) << Board().Text();
    EXPECT_EQ(Shape(Board().Text()), Shape(BoardText(picture)));
    // Events raised from here on stay in the text, so an unwanted reshuffle would fail the check
    // for the next picture.
    Settle();
    EXPECT_EQ(Shape(Board().Text()), Shape(BoardText(picture))) << "no tile must be destroyed at the start";
    EndLevel();
  }
}

TEST_F(ReshuffleTest, UndoesMatchEvenIfEveryColorMatches) {
  setup.colors = 3;
  setup.eachBoard = [](SceneObject& board) {
    for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) tile->isTrigger = tile->tileType != 0;
  };
  // The centre tile is the difficult one. Colour 2 continues B2 H2 on its left, colour 1 joins the
  // 1s above and below, and colour 3 joins the 3s on its right, so none of the three colours works
  // there.
  Play("3 2 1 2 1 / B2 H2 2 3 3 / 1 3 1 2 1");
  Step();
  EXPECT_FALSE(HasMatch()) << Board().Text();
}

TEST_F(ReshuffleTest, LastAttemptMayMovePowerTiles) {
  setup.eachBoard = [](SceneObject& board) {
    for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) tile->isTrigger = tile->tileType != 0;
  };
  // Four different colours in a single row cannot give a line of three in any order, so moving
  // tiles alone is not enough.
  Play("1 H2 3 4");
  Step();
  EXPECT_TRUE(HasMove()) << Board().Text();
}

TEST_F(ReshuffleTest, RecoloredTileKeepsItsValue) {
  setup.eachBoard = [](SceneObject& board) {
    // Every tile gets the same value, so the check works whichever tile is recoloured.
    for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) tile->tileValue = 3;
  };
  Play("1 1 1 2 / 3 4 5 3 / 2 1 4 5");
  Step();
  EXPECT_FALSE(HasMatch()) << Board().Text();
  for (const AbstractTile* tile : Board().Data().GetAllTilesInBoard()) EXPECT_EQ(tile->tileValue, 3);
}

TEST_F(ReshuffleTest, WonLevelIsNotReshuffled) {
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1");
  Settle();
  TakeEvents();
  logic->ChangeStateToWinGame();
  RemoveAllMoves();
  // Three seconds is well beyond the 0.6 seconds within which a running level starts its reshuffle
  // in the next test.
  StepSeconds(3);
  EXPECT_EQ(TakeEvents(), "");
}

TEST_F(ReshuffleTest, BoardWithoutMovesIsReshuffled) {
  Play("1 1 2 1 M / 2 3 4 5 2 / 3 . 5 1 3 / 4 5 1 2 4");
  Settle();
  TakeEvents();
  StepSeconds(2);
  EXPECT_EQ(TakeEvents(), "") << "a board with a possible move must not be reshuffled";

  // While this is held the missing moves must go unanswered. The wait starts as soon as it is
  // released.
  Hold busy(LevelHolds::reshuffle, &listener);
  RemoveAllMoves();
  Settle();
  StepSeconds(2);
  EXPECT_EQ(TakeEvents(), "");
  busy.Release();
  StepUntil([] { return BoardShuffleController::IsBoardReshuffling(); }, 0.6f);
  EXPECT_EQ(TakeEvents(), "required");
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  EXPECT_FALSE(logic->IsBoardStable());
  const std::string before = Board().Text();
  StepSeconds(0.45f);
  // The tiles shrink almost to nothing before the board changes, so the exchange cannot be seen.
  // It has to fall between 0.45 and 0.55 seconds after the start.
  EXPECT_EQ(Board().Text(), before);
  EXPECT_LT(Board().Tile(0, 0)->Model()->Place().LocalScale().x, 0.1f);
  StepSeconds(0.1f);
  EXPECT_NE(Board().Text(), before);
  EXPECT_EQ(TakeEvents(), "prepared");

  Settle();
  EXPECT_EQ(TakeEvents(), "finished");
  EXPECT_EQ(Shape(Board().Text()), Shape(before));
  EXPECT_TRUE(HasMove() && !HasMatch()) << Board().Text();
  // An empty description means that no hold is left, including the one that blocked tile input
  // during the reshuffle.
  EXPECT_EQ(LevelHolds::Describe(), "");
  // The animation changes scale and position, so all of it must be undone for tiles to be usable
  // again.
  for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) {
    EXPECT_TRUE(tile->IsEnabled());
    EXPECT_EQ(tile->Place().LocalPosition(), tile->BoardPiece()->LocalPosition());
    EXPECT_EQ(tile->Model()->Place().LocalScale(), vec3(1));
  }
}

TEST_F(ReshuffleTest, SeparatesMatchingPowerTiles) {
  Play("1 2 3 4 5 4 4");
  // Ten reshuffles in a row would otherwise reach the limit and fail.
  world.Find<BoardShuffleController>()->maxConsecutiveShuffles = 99;
  for (int shuffle = 0; shuffle < 10; ++shuffle) {
    Settle();
    // These four power tiles share a colour and cannot be recoloured. Nearly half of all arrangements place
    // three or more of them in a line.
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) {
      // Even columns become power tiles of colour 1 and columns 1, 3 and 5 get colours 2, 3 and 4.
      // The row 1 2 1 3 1 4 1 has no match and no move, so the request below leads to a reshuffle.
      const int column = tile->Position().col;
      tile->isTrigger = column % 2 == 0;
      tile->tileColor = tile->isTrigger ? 1 : 2 + column / 2;
    }
    TakeEvents();
    logic->AskForStableBoard();
    StepUntil([this] { return events.find("prepared") != events.npos; });
    EXPECT_FALSE(HasMatch()) << Board().Text();
  }
}

TEST_F(ReshuffleTest, WaitsForActionsBeforeShuffle) {
  Hold message;
  // The hold is taken inside the event, which is the last chance to delay the shuffle before it
  // begins.
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(
      &listener, [&] { message = Hold(BoardShuffleController::actionsBeforeShuffle, &listener); });
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1");
  Settle();
  RemoveAllMoves();
  StepUntil([&] { return message.IsHolding(); });
  const std::string before = Board().Text();
  // Far longer than an undelayed shuffle takes, so an unchanged board shows that the hold is
  // respected.
  StepSeconds(3);
  EXPECT_EQ(Board().Text(), before);
  message.Release();
  StepSeconds(0.6f);
  EXPECT_NE(Board().Text(), before);
}

TEST_F(ReshuffleTest, GameCanEndBeforeEmptyBoardIsReshuffled) {
  Hold message;
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(
      &listener, [&] { message = Hold(BoardShuffleController::actionsBeforeShuffle, &listener); });
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1");
  Settle();
  // With no tile to shuffle, the reshuffle has nothing to work on when the hold is released.
  for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) tile->canBeShuffled = false;
  RemoveAllMoves();
  StepUntil([&] { return message.IsHolding(); });
  TakeEvents();
  world.EndGame();
  // The game has ended by now, so the waiting reshuffle must give up without raising an event.
  message.Release();
  EXPECT_EQ(TakeEvents(), "");
}

TEST_F(ReshuffleTest, UnsolvableBoardFailsWithoutBlockingInput) {
  ExpectError("Max Shuffle Retries reached (20)");
  ExpectError("Numero de shuffle consecutivos alcanzado");
  // Three tiles in a corner can never stand in one line, so each attempt uses up its retries.
  Play("1 2 / 3 M");
  StepUntil([this] { return events.find("failed") != events.npos; });
  // The long wait shows that nothing is tried again after the failure. The list has one prepared
  // from the start and then five full rounds.
  StepSeconds(20);
  EXPECT_EQ(
      TakeEvents(),
      "prepared, required, prepared, finished, required, prepared, finished, required, prepared, finished, "
      "required, prepared, finished, required, prepared, finished, failed");
  EXPECT_TRUE(logic->IsPlaying() && !LevelHolds::tileInput.IsHeld());

  // Play goes on, and the next move triggers another attempt.
  EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
  StepSeconds(5);
  // The swap allows one more round, not five: the count of consecutive reshuffles is still at its
  // limit.
  EXPECT_EQ(TakeEvents(), "required, prepared, finished, failed");
}

TEST_F(ReshuffleTest, FifthConsecutiveReshuffleFails) {
  ExpectError("Numero de shuffle consecutivos alcanzado");
  Play("1 1 2 1 / 2 3 4 5 / 3 4 5 1 / 2 3 4 5");
  Settle();
  for (int i = 1; i <= 5; ++i) {
    TakeEvents();
    RemoveAllMoves();
    StepUntil([this] { return events.find("finished") != events.npos; });
    // Failed must already be in the text in the step that brings finished.
    EXPECT_EQ(events.find("failed") != events.npos, i == 5) << i;
    Settle();
    // The fifth result is playable too. The failure comes from the number of reshuffles in a row,
    // not from the board.
    EXPECT_TRUE(HasMove());
    EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
  }
}

}  // namespace qv
