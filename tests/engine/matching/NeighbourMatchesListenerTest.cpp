#include "engine/matching/NeighbourMatchesListener.h"
#include "support/PlayTest.h"

namespace qv {

namespace {

class NeighbourMatchesListenerTest : public PlayTest {
 protected:
  void Listen(SceneObject& place) {
    listener = place.Add<NeighbourMatchesListener>();
    listener->OnNeighborTileMatched.Subscribe(listener.Get(),
                                              [this](auto&, Match3BoardPiece* piece, AbstractTile& tile) {
                                                EXPECT_EQ(piece, listener->Piece());
                                                story += Format("matched {}; ", tile.tileColor);
                                              });
    listener->OnNeighborNewMatch.Subscribe(listener.Get(), [this](auto&, const MatchesFinder::Group& match) {
      story += Format("match of {}; ", match.size());
    });
    listener->OnNeighborTileDestroy.Subscribe(
        listener.Get(), [this](auto&, Match3BoardPiece* piece, AbstractTile& tile) {
          story += Format("destroyed {} at {}; ", tile.tileColor, piece->BoardPosition().ToString());
        });
  }

  std::string Story() { return std::exchange(story, ""); }

  std::string story;
  Ref<NeighbourMatchesListener> listener;
};

}  // namespace

TEST_F(NeighbourMatchesListenerTest, HearsWhatHappensBesideAPiece) {
  Play("1 2 1 / 3 1 4 / 5 M 5");
  Listen(Board().Piece(2, 1)->Object());
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  Settle();
  EXPECT_EQ(Story(), "") << "the match was two rows above";

  Board().Tile(2, 0)->Destroy();
  Step();
  EXPECT_EQ(Story(), "destroyed 5 at [BoardCoord] (2,0); ");
  Board().Tile(2, 2)->destroyedBy = "Worm";
  listener->excludeByDestroyEffect = {"Worm"};
  Board().Tile(2, 2)->Destroy();
  Step();
  EXPECT_EQ(Story(), "") << "the worm is not heard here";
}

TEST_F(NeighbourMatchesListenerTest, GoesAlongWithItsTile) {
  Play("4 / 2 / _ / 3");
  Listen(Board().Tile(1, 0)->Object());
  Settle();
  ASSERT_EQ(Board().Text(), BoardText("_ / 4 / 2 / 3"));
  Board().Tile(3, 0)->Destroy();
  Step();
  EXPECT_EQ(Story(), "destroyed 3 at [BoardCoord] (3,0); ");
}

TEST_F(NeighbourMatchesListenerTest, HearsAMatchOnce) {
  Play("1 1 2 1 / 3 M 1 4");
  Listen(Board().Tile(1, 1)->Object());
  EXPECT_TRUE(Swap(1, 2, TileMoveDirection::Top));
  Settle();
  EXPECT_EQ(Story(), "matched 1; match of 4; destroyed 1 at [BoardCoord] (0,1); ");
}

}  // namespace qv
