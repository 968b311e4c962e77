/*
 * Drives single tiles and small columns through falls and checks their height, order, events and
 * piece reservations. A test draws its starting board with Show, advances time with Step or lets
 * everything come to rest with Settled, then compares the result with a drawn board. Tests built
 * on FallFrameRateTest run once per frame rate, so what they expect must hold for long and short
 * frames alike. The others use the frame time of the base fixture.
 */
#include "support/FallTest.h"

namespace qv {

namespace {

// Distance between the centres of neighbouring pieces. Row 0 lies at height 0 and rows count
// downwards, so row 4 is at -4 * 1.008 = -4.032.
constexpr float CELL = 1.008f;

// Runs each test at a low, a normal and a high frame rate.
class FallFrameRateTest : public FallTest, public ::testing::WithParamInterface<float> {
 protected:
  // The parameter is in frames per second, frameTime in seconds: 20 gives 0.05.
  FallFrameRateTest() { frameTime = 1 / GetParam(); }
  float Height(const AbstractTile& tile) const { return tile.Place().LocalPosition().y; }
};

INSTANTIATE_TEST_SUITE_P(Speeds, FallFrameRateTest, ::testing::Values(20, 60, 144));

}  // namespace

// ---- Frame by frame ----

TEST_P(FallFrameRateTest, FallingTileAcceleratesAndStopsOnItsPiece) {
  // The only tile falls from row 0 to row 4.
  Show("1 / _ / _ / _ / _");
  int completed = 0;
  TileGravityController::OnCompletedFall.Subscribe(&board->Root(), [&](AbstractTile&) { ++completed; });
  AbstractTile& tile = *board->Tile(0, 0);
  float speed = 1, height = 0;
  // Recomputes the fall independently of the controller. Each frame moves the tile at the speed it
  // had before that frame, and only then raises the speed by 15 per second, up to 13. At 20 frames
  // per second the first frame covers 1 * 0.05 = 0.05, the speed becomes 1.75, and the second
  // covers 0.0875. The loop ends before the frame whose movement would reach or pass row 4.
  for (int frame = 0; height - speed * frameTime > -4 * CELL; ++frame) {
    height -= speed * frameTime;
    speed = std::min(speed + 15 * frameTime, 13.0f);
    Step();
    ASSERT_NEAR(Height(tile), height, 0.001f) << "frame " << frame;
    // The tile belongs to the last piece whose centre it has passed.
    ASSERT_EQ(tile.Position().row, static_cast<int>(-height / CELL)) << "frame " << frame;
    ASSERT_TRUE(tile.IsMoving());
    ASSERT_EQ(completed, 0);
  }
  // The full movement of this frame would reach or overshoot the centre of row 4. The tile must be
  // placed exactly on it instead, and the completion event must come once, in this same frame.
  Step();
  EXPECT_FALSE(tile.IsMoving());
  EXPECT_FLOAT_EQ(Height(tile), -4 * CELL);
  EXPECT_EQ(completed, 1);
}

TEST_P(FallFrameRateTest, StackedTilesFallInSequenceAndKeepDistance) {
  Show("1 / 2 / 3 / _ / _ / _");
  // Listed from the lowest tile upwards, so that the index is also the frame in which the tile has
  // to start.
  AbstractTile* tiles[] = {board->Tile(2, 0), board->Tile(1, 0), board->Tile(0, 0)};
  for (int frame = 0; frame < 3; ++frame) {
    Step();
    // After the first step only the lowest tile moves, after the second the lowest two, after the
    // third all of them.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(tiles[i]->IsMoving(), i <= frame);
  }
  while (IsMoving()) {
    Step();
    for (int i = 0; i < 2; ++i) {
      // The upper tile minus the one below it. The gap may grow through the delayed start, but
      // must not shrink below one cell.
      ASSERT_GE(Height(*tiles[i + 1]) - Height(*tiles[i]), CELL - 0.001f);
      // Speeds are comparable only while both tiles fall, as the lower one lands first. Until then
      // they must agree even though the tiles started a frame apart.
      if (!tiles[i]->IsMoving() || !tiles[i + 1]->IsMoving()) continue;
      ASSERT_NEAR(tiles[i]->gravity->FallingSpeed(), tiles[i + 1]->gravity->FallingSpeed(), 0.001f);
    }
  }
  EXPECT_EQ(board->Text(), BoardText("_ / _ / _ / 1 / 2 / 3"));
}

TEST_P(FallFrameRateTest, SlidingTileReservesItsDestination) {
  // Tile 2 slides down to the left and reserves that piece. Tile 1 follows it one frame later.
  Show("# # 1 / # 2 M / _ M M / _ M M");
  Step();
  Match3BoardPiece* corner = board->Piece(2, 0);
  // Tile 2 is still found at (1, 1) while it slides: reserving a destination does not yet move the
  // tile to that piece.
  EXPECT_EQ(corner->ReservedByTile(), board->Tile(1, 1));
  EXPECT_EQ(board->Piece(1, 1)->ReservedByTile(), nullptr);
  Step();
  EXPECT_EQ(board->Piece(1, 1)->ReservedByTile(), board->Tile(0, 2));
  EXPECT_EQ(Settled(), BoardText("# # _ / # _ M / 1 M M / 2 M M"));
  // Tile 1 now rests on this piece, so it is occupied but no longer reserved. A reservation must
  // end on arrival.
  EXPECT_FALSE(corner->IsReserved());
}

TEST_P(FallFrameRateTest, PauseDoesNotAffectFall) {
  auto fall = [this](bool isPaused) {
    Show("1s / _ / _ / _");
    std::vector<float> heights;
    const AbstractTile* tile = board->Tile(0, 0);
    // The tile is not moving before the first step, so the first three frames are run
    // unconditionally. Without that the loop would end at once and two empty lists would be equal.
    for (int frame = 0; tile->IsMoving() || frame < 3; ++frame) {
      // By now four frames have been recorded and the tile is in mid-fall. The seven paused steps
      // are not recorded, which keeps both lists comparable frame by frame.
      if (isPaused && frame == 4) {
        Match3Logic::OnPauseGame(true);
        const float before = Height(*tile);
        Step(7);
        EXPECT_EQ(Height(*tile), before);
        Match3Logic::OnPauseGame(false);
      }
      Step();
      heights.push_back(Height(*tile));
    }
    return heights;
  };
  // Compares exactly, without a tolerance: the pause may change neither a single height nor the
  // number of frames.
  EXPECT_EQ(fall(true), fall(false));
}

// ---- Paths ----

TEST_F(FallTest, TilesFallAndSlideIntoGaps) {
  // In the pictures a dot is an open hole, # a closed one, M a blocker, _ an empty piece, and s
  // marks a spawner. New tiles appear as 1, which is why "3 2s / M _ / M _" ends with two of them
  // above tile 2.
  struct {
    const char* why;
    const char* before;
    const char* after;
  } const cases[] = {
      {"a column comes down together", "1 / 2 / _ / 3 / _", "_ / _ / 1 / 2 / 3"},
      {"tiles fall through open holes, but not through closed ones", "1 2 / . # / _ _", "_ 2 / . # / 1 _"},
      {"a tile prefers to slide to the left", "# 1 # / _ M _", "# _ # / 1 M _"},
      {"a tile slides to the right if the left piece is occupied", "# 1 # / 2 M _", "# _ # / 2 M 1"},
      {"tiles slide into the space below a blocker", "1 M / 2 _ / 3 _", "_ M / 2 _ / 3 1"},
      {"no tile slides into a column that is filled from above", "3 2s / M _ / M _", "3 1s / M 1 / M 2"},
      {"no tile slides into a spawner's piece", "M 2 / _s M", "M 2 / 1s M"},
      {"blockers do not fall", "M / _", "M / _"},
  };
  for (const auto& fall : cases) {
    Show(fall.before);
    EXPECT_EQ(Settled(), BoardText(fall.after)) << fall.why;
  }
}

TEST_F(FallTest, GravityWorksAlikeInAllDirections) {
  struct {
    TileGravityDirection down;
    const char* before;
    const char* after;
  } const cases[] = {
      {TileGravityDirection::Bottom, "1 / 2 / _ / _ / _", "_ / _ / _ / 1 / 2"},
      {TileGravityDirection::Top, "_ / _ / _ / 2 / 1", "2 / 1 / _ / _ / _"},
      {TileGravityDirection::Left, "_ _ _ 2 1", "2 1 _ _ _"},
      {TileGravityDirection::Right, "1 2 _ _ _", "_ _ _ 1 2"},
  };
  // Holds, for each direction, the distance of both tiles from their starting points after every
  // frame. The first list, for falling to the bottom, is the reference for the others.
  std::vector<float> ways[4];
  for (const auto& fall : cases) {
    Show(fall.before, fall.down);
    std::vector<AbstractTile*> tiles = board->Data().GetAllTilesInBoard();
    // Sorting by colour makes index 0 tile 1 and index 1 tile 2 on each board, whatever order the
    // board returns them in.
    std::ranges::sort(tiles, {}, &AbstractTile::tileColor);
    const vec3 starts[] = {tiles[0]->Place().LocalPosition(), tiles[1]->Place().LocalPosition()};
    // The loop variable refers to an element of the array, so subtracting the array's start gives
    // its index.
    auto& way = ways[&fall - cases];
    // Steps before testing for movement, because no tile moves yet on a fresh board.
    do {
      Step();
      for (int i = 0; i < 2; ++i)
        way.push_back(glm::distance(tiles[static_cast<std::size_t>(i)]->Place().LocalPosition(), starts[i]));
    } while (IsMoving());
    EXPECT_EQ(board->Text(), BoardText(fall.after));
    EXPECT_EQ(way.size(), ways[0].size());
    // Bounded by both sizes, because a mismatch in the check above does not end the test.
    for (std::size_t i = 0; i < way.size() && i < ways[0].size(); ++i)
      ASSERT_NEAR(way[i], ways[0][i], 0.0001f);
  }
}

// ---- Obstacles and locks ----

TEST_F(FallTest, ClosedPieceAcceptsNoTiles) {
  Show("1 / 2 / _ / _");
  // While this hold exists, row 2 takes no tiles and the column rests above it, although rows 2
  // and 3 are empty.
  Hold closed(board->Piece(2, 0)->fallLocks, &board->Root());
  EXPECT_EQ(Settled(), BoardText("1 / 2 / _ / _"));
  closed.Release();
  EXPECT_EQ(Settled(), BoardText("_ / _ / 1 / 2"));
  // With play stopped, the gap left by tile 2 stays open and tile 1 does not move down.
  engine.isPlayRunning = false;
  board->Tile(3, 0)->RemoveAtOnce();
  EXPECT_EQ(Settled(), BoardText("_ / _ / 1 / _"));
}

TEST_F(FallTest, LockedTileStopsAtNextPiece) {
  Show("1 / _ / _ / _");
  // Events are collected in one string so that their order is checked as well as their number.
  std::string told;
  TileGravityController::OnTileStartedLeavingBoardPiece.Subscribe(
      &board->Root(), [&](AbstractBoardPiece& piece, AbstractTile&) {
        told += "leaves " + std::to_string(piece.BoardPosition().row) + " ";
      });
  TileGravityController::OnCompletedFall.Subscribe(&board->Root(), [&](AbstractTile&) { told += "rests "; });
  Step(3);
  // The tile has already set off towards row 1. The lock must let it finish that step and rest
  // there, but not continue to row 2.
  TileLock lock(*board->Tile(0, 0), {TileAbility::FALL}, &board->Root());
  EXPECT_EQ(Settled(), BoardText("_ / 1 / _ / _"));
  EXPECT_EQ(told, "leaves 0 rests ");
  EXPECT_FALSE(board->Piece(2, 0)->IsReserved());
  lock.Release();
  EXPECT_EQ(Settled(), BoardText("_ / _ / _ / 1"));
  // The string still holds the first part of the fall. Rows 1 and 2 are passed without a rest in
  // between.
  EXPECT_EQ(told, "leaves 0 rests leaves 1 leaves 2 rests ");
}

TEST_F(FallTest, DestroyedFallingTileFreesReservedPiece) {
  Show("1 / 2 / _ / _");
  Step(5);
  AbstractTile* lost = board->Tile(1, 0);
  lost->SetPendingAction(true);
  lost->Destroy();
  // Takes the tile off its piece in mid-fall. Tile 1 can only reach row 3 if the reservation made
  // by the lost tile has gone too.
  lost->BoardPiece()->RemoveTile();
  EXPECT_EQ(Settled(), BoardText("_ / _ / _ / 1"));
}

TEST_F(FallTest, TileReturnsIfDestinationIsTaken) {
  Show("1 / _ / M");
  Step(3);
  // Puts a tile of colour 5 on the piece that tile 1 is falling towards. Tile 1 has to go back to
  // exactly the centre of row 0.
  board->Builder().SpawnSpecificTileAt({1, 0}, 0, 5);
  EXPECT_EQ(Settled(), BoardText("1 / 5 / M"));
  EXPECT_EQ(board->Tile(0, 0)->Place().LocalPosition(), board->Piece(0, 0)->LocalPosition());
}

}  // namespace qv
