/*
 * Plays small boards with a listener attached to a piece or a tile and checks which events next to
 * it are reported. Listen writes the three kinds of event into one string, so their order and
 * number are checked together.
 */
#include "engine/matching/NeighbourMatchesListener.h"
#include "support/PlayTest.h"

namespace qv {

namespace {

class NeighbourMatchesListenerTest : public PlayTest {
 protected:
  // The object decides what is followed: that of a piece stays in place, that of a tile falls
  // along with it. The listener itself owns the subscriptions.
  void Listen(SceneObject& place) {
    listener = place.Add<NeighbourMatchesListener>();
    listener->OnNeighborTileMatched.Subscribe(listener.Get(),
                                              [this](auto&, Match3BoardPiece* piece, AbstractTile& tile) {
                                                EXPECT_EQ(piece, listener->Piece());
                                                events += Format("matched {}; ", tile.tileColor);
                                              });
    listener->OnNeighborNewMatch.Subscribe(listener.Get(), [this](auto&, const MatchesFinder::Group& match) {
      events += Format("match of {}; ", match.size());
    });
    listener->OnNeighborTileDestroy.Subscribe(
        listener.Get(), [this](auto&, Match3BoardPiece* piece, AbstractTile& tile) {
          events += Format("destroyed {} at {}; ", tile.tileColor, piece->BoardPosition().ToString());
        });
  }

  // Empties the record while returning it, so each check sees only what happened since the last
  // one.
  std::string TakeEvents() { return std::exchange(events, ""); }

  std::string events;
  Ref<NeighbourMatchesListener> listener;
};

}  // namespace

TEST_F(NeighbourMatchesListenerTest, ReportsEventsOnAdjacentPieces) {
  Play("1 2 1 / 3 1 4 / 5 M 5");
  Listen(Board().Piece(2, 1)->Object());
  // Lifts the 1 from the centre into row 0 and completes 1 1 1 there.
  EXPECT_TRUE(Swap(1, 1, TileMoveDirection::Top));
  Settle();
  EXPECT_EQ(TakeEvents(), "") << "a match two rows above is not adjacent";

  Board().Tile(2, 0)->Destroy();
  Step();
  EXPECT_EQ(TakeEvents(), "destroyed 5 at [BoardCoord] (2,0); ");
  // The cause has to be set before Destroy, as it is compared with the excluded effects when the
  // destruction is reported.
  Board().Tile(2, 2)->destroyedBy = "Worm";
  listener->excludeByDestroyEffect = {"Worm"};
  Board().Tile(2, 2)->Destroy();
  Step();
  EXPECT_EQ(TakeEvents(), "") << "tiles destroyed by an excluded effect must not be reported";
}

TEST_F(NeighbourMatchesListenerTest, FollowsItsTile) {
  Play("4 / 2 / _ / 3");
  // Tile 2 starts two rows above tile 3 and falls to row 2. Tile 3 is adjacent only from there, so
  // the event proves that the listener uses its current place.
  Listen(Board().Tile(1, 0)->Object());
  Settle();
  ASSERT_EQ(Board().Text(), BoardText("_ / 4 / 2 / 3"));
  Board().Tile(3, 0)->Destroy();
  Step();
  EXPECT_EQ(TakeEvents(), "destroyed 3 at [BoardCoord] (3,0); ");
}

TEST_F(NeighbourMatchesListenerTest, ReportsEachMatchOnce) {
  Play("1 1 2 1 / 3 M 1 4");
  Listen(Board().Tile(1, 1)->Object());
  EXPECT_TRUE(Swap(1, 2, TileMoveDirection::Top));
  Settle();
  // The swap makes row 0 a match of four, but only its tile at (0,1) touches the blocker. Each
  // event is therefore expected once, not once for each matched tile.
  EXPECT_EQ(TakeEvents(), "matched 1; match of 4; destroyed 1 at [BoardCoord] (0,1); ");
}

}  // namespace qv
