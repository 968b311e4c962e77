#include "support/PlayTest.h"

namespace qv {

namespace {

class SwapTest : public PlayTest {
 protected:
  void SetUp() override {
    auto note = [this](const char* what) {
      return [this, what](AbstractTile& source, AbstractTile* target) {
        story += Format("{} {}{}; ", what, source.tileColor, target ? Format("-{}", target->tileColor) : "");
      };
    };
    listener = world.NewObject("Listener").Add<TestGoal>();
    BoardAnimations::OnUserTrySwitchTiles.Subscribe(listener.Get(), note("try"));
    BoardAnimations::OnUserStartedTilesSwitch.Subscribe(listener.Get(), note("start"));
    BoardAnimations::OnUserPerformedNewMove.Subscribe(listener.Get(), note("move"));
    BoardAnimations::OnUserTilesSwitchBad.Subscribe(listener.Get(), note("bad"));
    BoardAnimations::OnUserTilesSwitchReturned.Subscribe(listener.Get(), note("back"));
    Match3TurnDirector::OnNewMove.Subscribe(listener.Get(), note("turn"));
  }

  std::string story;
  Ref<TestGoal> listener;
};

}  // namespace

TEST_F(SwapTest, AMatchIsAMove) {
  Play("1 2 1 / 3 1 3");
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  EXPECT_TRUE(Board().Tile(1, 1)->IsMoving());
  Settle();
  EXPECT_EQ(story, "try 1-2; start 1-2; move 1-2; turn 1-2; ");
  EXPECT_EQ(Board().Text(), BoardText("_ _ _ / 3 2 3"));
}

TEST_F(SwapTest, WithoutAMatchBothTilesGoBack) {
  Play("1 2 / 3 4");
  AbstractTile* first = Board().Tile(0, 0);
  EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
  StepSeconds(0.1f);
  EXPECT_GT(first->Place().LocalPosition().x, 0);
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Bottom)) << "it is on its way";
  Settle();
  EXPECT_EQ(story, "try 1-2; start 1-2; try 1-3; bad 1-2; back 1-2; ");
  EXPECT_EQ(Board().Text(), BoardText("1 2 / 3 4"));
  EXPECT_NEAR(first->Place().LocalPosition().x, 0, 1e-4);
  EXPECT_FALSE(first->isTileSwitching);
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
}

TEST_F(SwapTest, SomeSwapsAreRefused) {
  Play("1 2 M / . _ 3");
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Left)) << "over the edge";
  EXPECT_FALSE(Swap(0, 1, TileMoveDirection::Right)) << "onto a blocker";
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Bottom)) << "into a hole";
  EXPECT_FALSE(swaps->TryToMoveTile(Board().Tile(0, 0), Board().Tile(1, 2))) << "far away";
  EXPECT_FALSE(swaps->TryToMoveTile(Board().Tile(0, 0), nullptr));
  Board().Tile(0, 1)->BreakGem(false);
  EXPECT_FALSE(Swap(0, 0, TileMoveDirection::Right)) << "onto a broken tile";
}

TEST_F(SwapTest, ATileMovesIntoABlankPiece) {
  Play("M _ M / 2 1 2 / 1 3 1");
  // Nothing stands above: the tile rises, matches nothing and comes back.
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  EXPECT_TRUE(Board().Piece(0, 1)->IsReserved());
  Settle();
  EXPECT_EQ(story, "try 1; start 1; bad 1; back 1; ");
  EXPECT_EQ(Board().Text(), BoardText("M _ M / 2 1 2 / 1 3 1"));
  EXPECT_TRUE(Board().Piece(1, 1)->AllowTileFalling());
  EXPECT_FALSE(Board().Piece(0, 1)->IsReserved() || Board().Piece(1, 1)->IsReserved());
}

TEST_F(SwapTest, AMatchInABlankPieceIsAMove) {
  Play("1 _ 1 / M 1 M / 2 3 2");
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  Settle();
  EXPECT_EQ(story, "try 1; start 1; move 1; turn 1; ");
  EXPECT_EQ(Board().Text(), BoardText("_ _ _ / M _ M / 2 3 2"));
}

TEST_F(SwapTest, WhoLosesItsPartnerStaysOnItsPiece) {
  Play("1 2");
  for (float moment : {0.1f, 0.3f}) {  // on the way there, and on the way back
    SCOPED_TRACE(moment);
    Ref<AbstractTile> left = Board().Tile(0, 0), partner = Board().Tile(0, 1);
    EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
    StepSeconds(moment);
    partner->Object().DestroyNow();
    Settle();
    ASSERT_TRUE(left && left->BoardPiece());
    EXPECT_EQ(left->BoardPiece()->Tile(), left.Get());
    EXPECT_NEAR(left->Place().LocalPosition().x, left->BoardPiece()->LocalPosition().x, 1e-4);
    EXPECT_FALSE(left->IsMoving() || left->isTileSwitching);
    EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
    Board().Builder().SpawnSpecificTileAt({0, 1}, 0, 3);
  }
}

TEST_F(SwapTest, APowerTileTakesInTheOther) {
  Play("C 1 / 2 3");
  Ref<AbstractTile> bomb = Board().Tile(0, 0), other = Board().Tile(0, 1);
  bomb->canSwitchBackOnMatchFail = false;
  EXPECT_FALSE(swaps->CanSwapTiles(*other, *bomb));
  EXPECT_TRUE(swaps->CanSwapTiles(*bomb, *other));
  EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Left));
  StepSeconds(0.25f);
  EXPECT_EQ(Board().Tile(0, 0), bomb.Get()) << "it stays where it is";
  EXPECT_EQ(story, "try 1-0; start 1-0; ") << "whoever sets it off reports the move";
}

TEST(SwipeTest, HasOneDirection) {
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({3, 3}), TileMoveDirection::Right);
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({-3, 2}), TileMoveDirection::Left);
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({1, -2}), TileMoveDirection::Bottom);
  EXPECT_EQ(BoardAnimations::GetTileMoveDirection({1, 2}), TileMoveDirection::Top);
}

}  // namespace qv
