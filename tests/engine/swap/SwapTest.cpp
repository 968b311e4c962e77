/*
 * Checks what happens from the moment a player drags a tile until both tiles rest again. The
 * fixture writes the swap events with the colours of both tiles into one string, so a test can
 * compare the whole course of a swap. A swap is tried, started and then either counted as a move
 * and a turn or reported as bad and returned. The last test covers how a drag becomes a direction
 * and needs no board.
 */
#include "support/PlayTest.h"

namespace qv {

namespace {

class SwapTest : public PlayTest {
 protected:
  void SetUp() override {
    // Builds one handler per event. The inner function copies the label and this, so it stays
    // valid after SetUp returns. A swap into a blank piece has no target, and then just the source
    // colour is written.
    auto record = [this](const char* what) {
      return [this, what](AbstractTile& source, AbstractTile* target) {
        events += Format("{} {}{}; ", what, source.tileColor, target ? Format("-{}", target->tileColor) : "");
      };
    };
    listener = world.NewObject("Listener").Add<TestGoal>();
    BoardAnimations::OnUserTrySwitchTiles.Subscribe(listener.Get(), record("try"));
    BoardAnimations::OnUserStartedTilesSwitch.Subscribe(listener.Get(), record("start"));
    BoardAnimations::OnUserPerformedNewMove.Subscribe(listener.Get(), record("move"));
    BoardAnimations::OnUserTilesSwitchBad.Subscribe(listener.Get(), record("bad"));
    BoardAnimations::OnUserTilesSwitchReturned.Subscribe(listener.Get(), record("back"));
    Match3TurnDirector::OnNewMove.Subscribe(listener.Get(), record("turn"));
  }

  std::string events;
  Ref<TestGoal> listener;
};

}  // namespace

TEST_F(SwapTest, MatchCountsAsMove) {
  Play("1 2 1 / 3 1 3");
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  EXPECT_TRUE(Board().Tile(1, 1)->IsMoving());
  Settle();
  EXPECT_EQ(events, "try 1-2; start 1-2; move 1-2; turn 1-2; ");
  // The three 1s are gone and the 2 has taken the lower place. The board has no spawner, so the
  // top row stays empty.
  EXPECT_EQ(Board().Text(), BoardText("_ _ _ / 3 2 3"));
}

TEST_F(SwapTest, TilesReturnWithoutMatch) {
  Play("1 2 / 3 4");
  AbstractTile* first = Board().Tile(0, 0);
  EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
  StepSeconds(0.1f);
  EXPECT_GT(first->Place().LocalPosition().x, 0);
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Bottom)) << "a moving tile cannot be swapped";
  Settle();
  // The second drag is recorded as tried but never started. There is no move or turn, so a failed
  // swap costs the player nothing.
  EXPECT_EQ(events, "try 1-2; start 1-2; try 1-3; bad 1-2; back 1-2; ");
  EXPECT_EQ(Board().Text(), BoardText("1 2 / 3 4"));
  EXPECT_NEAR(first->Place().LocalPosition().x, 0, 1e-4);
  EXPECT_FALSE(first->isTileSwitching);
  // A hold left behind here would keep the board from ever being reshuffled.
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
}

TEST_F(SwapTest, RejectsInvalidSwaps) {
  Play("1 2 M / . _ 3");
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Left)) << "off the board";
  EXPECT_FALSE(Swap(0, 1, TileMoveDirection::Right)) << "onto a blocker";
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Bottom)) << "into a hole";
  EXPECT_FALSE(swaps->TryToMoveTile(Board().Tile(0, 0), Board().Tile(1, 2))) << "not adjacent";
  EXPECT_FALSE(swaps->TryToMoveTile(Board().Tile(0, 0), nullptr));
  // Done last, because this same swap of 1 and 2 would be accepted while the tile is whole.
  Board().Tile(0, 1)->BreakGem(false);
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Right)) << "onto a broken tile";
}

TEST_F(SwapTest, TileCanMoveIntoBlankPiece) {
  Play("M _ M / 2 1 2 / 1 3 1");
  // The piece above has no tile: the tile moves up, matches nothing and returns.
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  // The blank piece is reserved as soon as the swap starts, so no other tile can take it during
  // the movement.
  EXPECT_TRUE(Board().Piece(0, 1)->IsReserved());
  Settle();
  EXPECT_EQ(events, "try 1; start 1; bad 1; back 1; ");
  EXPECT_EQ(Board().Text(), BoardText("M _ M / 2 1 2 / 1 3 1"));
  // Both pieces take part in falling again: a leftover lock or reservation would block later
  // tiles.
  EXPECT_TRUE(Board().Piece(1, 1)->AllowTileFalling());
  EXPECT_FALSE(Board().Piece(0, 1)->IsReserved() || Board().Piece(1, 1)->IsReserved());
}

TEST_F(SwapTest, MatchInBlankPieceCountsAsMove) {
  Play("1 _ 1 / M 1 M / 2 3 2");
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  Settle();
  EXPECT_EQ(events, "try 1; start 1; move 1; turn 1; ");
  // The 1 completes the top row, and the place it came from stays empty.
  EXPECT_EQ(Board().Text(), BoardText("_ _ _ / M _ M / 2 3 2"));
}

TEST_F(SwapTest, TileStaysOnPieceIfPartnerIsDestroyed) {
  Play("1 2");
  // A swap without a match is still moving forward at 0.1 seconds and on its way back at 0.3, so
  // both halves lose their partner once.
  for (float moment : {0.1f, 0.3f}) {  // during the swap, and while returning
    SCOPED_TRACE(moment);
    Ref<AbstractTile> left = Board().Tile(0, 0), partner = Board().Tile(0, 1);
    EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
    StepSeconds(moment);
    partner->Object().DestroyNow();
    Settle();
    ASSERT_TRUE(left && left->BoardPiece());
    // Tile and piece must point at each other, wherever the tile ended up.
    EXPECT_EQ(left->BoardPiece()->Tile(), left.Get());
    EXPECT_NEAR(left->Place().LocalPosition().x, left->BoardPiece()->LocalPosition().x, 1e-4);
    EXPECT_FALSE(left->IsMoving() || left->isTileSwitching);
    EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
    // Supplies a new partner, since the second round needs two tiles again.
    Board().Builder().SpawnSpecificTileAt({0, 1}, 0, 3);
  }
}

TEST_F(SwapTest, PowerTileStaysInPlaceWhenSwapped) {
  Play("C 1 / 2 3");
  Ref<AbstractTile> bomb = Board().Tile(0, 0), other = Board().Tile(0, 1);
  bomb->canSwitchBackOnMatchFail = false;
  // The order of the arguments matters: the bomb has to come first. Dragging the ordinary tile
  // onto it is accepted all the same.
  EXPECT_FALSE(swaps->CanSwapTiles(*other, *bomb));
  EXPECT_TRUE(swaps->CanSwapTiles(*bomb, *other));
  EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Left));
  StepSeconds(0.25f);
  // After 0.25 seconds the bomb is still on its own piece, so the two tiles did not trade places.
  EXPECT_EQ(Board().Tile(0, 0), bomb.Get());
  EXPECT_EQ(events, "try 1-0; start 1-0; ") << "the swap itself must not report a move";
}

TEST(SwipeTest, SnapsToDominantDirection) {
  // Equal distances count as horizontal. Otherwise the longer axis decides, and positive y points
  // to the top.
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({3, 3}), TileMoveDirection::Right);
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({-3, 2}), TileMoveDirection::Left);
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({1, -2}), TileMoveDirection::Bottom);
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({1, 2}), TileMoveDirection::Top);
}

}  // namespace qv
