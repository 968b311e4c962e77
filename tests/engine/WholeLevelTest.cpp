#include <optional>

#include "support/PlayTest.h"

namespace qv {

namespace {

struct PossibleMove {
  BoardCoord from;
  TileMoveDirection direction;
};

// Levels played to their end by somebody who takes any move that makes a match.
class WholeLevelTest : public PlayTest {
 protected:
  int ColorAt(int row, int column) {
    if (!BoardCoord{row, column}.IsValid(Board().Data().numColumns, Board().Data().numRows)) return 0;
    const AbstractTile* tile = Board().Tile(row, column);
    return tile && tile->CanBeMatched() ? tile->tileColor : 0;
  }

  // Whether a tile of this colour would match here, coming from there.
  bool WouldMatch(int color, BoardCoord place, BoardCoord from) {
    const auto run = [&](int down, int right) {
      int length = 0;
      for (BoardCoord next{place.row + down, place.col + right};
           next != from && ColorAt(next.row, next.col) == color; next = next + BoardCoord{down, right})
        ++length;
      return length;
    };
    return color && (run(1, 0) + run(-1, 0) >= 2 || run(0, 1) + run(0, -1) >= 2);
  }

  std::optional<PossibleMove> FindMove() {
    for (int row = 0; row < Board().Data().numRows; ++row)
      for (int column = 0; column < Board().Data().numColumns; ++column)
        for (auto direction : {TileMoveDirection::Right, TileMoveDirection::Bottom}) {
          const bool isRight = direction == TileMoveDirection::Right;
          const BoardCoord from{row, column}, to = from + BoardCoord{!isRight, isRight};
          const int color = ColorAt(from.row, from.col), other = ColorAt(to.row, to.col);
          if (other && (WouldMatch(color, to, from) || WouldMatch(other, from, to)))
            return PossibleMove{from, direction};
        }
    return std::nullopt;
  }

  void PlayToTheEnd(int moves) {
    for (int move = 0; move < moves; ++move) {
      const auto next = FindMove();
      if (!next) return;
      const int movesBefore = movesMade;
      ASSERT_TRUE(Swap(next->from.row, next->from.col, next->direction)) << Board().Text();
      Settle();
      ASSERT_EQ(movesMade, movesBefore + 1) << Board().Text();
      ASSERT_EQ(Board().Text().find('_'), std::string::npos) << Board().Text();
      MatchesFinder finder;
      ASSERT_FALSE(finder.FindMatches(Board().Data(), true));
    }
  }

  int movesMade = 0;
};

}  // namespace

TEST_F(WholeLevelTest, PlaysOn) {
  for (int level = 0; level < 10; ++level) {
    SCOPED_TRACE(level);
    Play(RandomBoard(8, 8));
    BoardAnimations::OnUserPerformedNewMove.Subscribe(swaps.Get(), [this](auto&, auto) { ++movesMade; });
    Settle();
    PlayToTheEnd(30);
    EndLevel();
  }
  EXPECT_GT(movesMade, 100);
}

// Somebody who swaps this and that without waiting for anything, and pauses in between.
TEST_F(WholeLevelTest, SurvivesImpatience) {
  for (int level = 0; level < 10; ++level) {
    SCOPED_TRACE(level);
    Play("?s ?s ?s . ?s ?s / ? ? # . ? ? / ? ? ? ? ? ? / ? # ? ? # ? / ? ? ? ? ? ?");
    for (int frame = 0; frame < 1200; ++frame) {
      Step();
      const int row = world.random.Range(0, 5), column = world.random.Range(0, 6);
      const int direction = world.random.Range(0, 4);
      if (Board().Tile(row, column)) Swap(row, column, static_cast<TileMoveDirection>(direction));
      // An effect hits whatever is there, also what is on its way.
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
