/*
 * Checks which groups of tiles the finder reports on drawn boards and what it notes on the tiles.
 * Found builds a board, lets an optional prepare function alter it, runs the search and writes the
 * groups as text. The board stays in the fixture afterwards, so that a test can inspect its tiles.
 */
#include "board/AbstractTile.h"
#include "engine/matching/MatchesFinder.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

namespace {

class MatchesFinderTest : public TestWorld {
 protected:
  // Returns the groups found on a board. Each lists the positions of its tiles in the order they were added.
  std::string Found(const std::string& picture, bool isUndoing = false) {
    // Replaces the board of an earlier call, so tile pointers taken from that one must not be used
    // any longer.
    board.emplace(world, picture);
    // Must run before the search to have an effect. The function stays set for later calls in the
    // same test until it is replaced.
    if (prepare) prepare(*board);
    finder.FindMatches(board->Data(), isUndoing);
    std::string text;
    for (const MatchesFinder::Group& group : finder.Groups()) {
      if (!text.empty()) text += " | ";
      for (const Ref<AbstractTile>& tile : group)
        text +=
            Format("{}{}{}", &tile == &group.front() ? "" : " ", tile->Position().row, tile->Position().col);
    }
    return text;
  }

  // The order is left, up, right, down, as the counting test shows: the middle of a row of five
  // has {2, 0, 2, 0}, and the top left tile of a square, with neighbours to the right and below,
  // has {0, 0, 1, 1}.
  std::array<int, 4> CountsAt(int row, int column) { return board->Tile(row, column)->matchCount; }

  MatchesFinder finder;
  std::optional<TextBoard> board;
  std::function<void(TextBoard&)> prepare;
};

}  // namespace

// Positions are written as row and column, so 12 is row 1, column 2. Row 0 is at the top.
TEST_F(MatchesFinderTest, FindsShapes) {
  struct Case {
    const char* name;
    const char* picture;
    const char* found;
  };
  // Order matters in the expected text. In the plus, the column 01 11 21 comes first, then the row
  // adds 10 and 12 without repeating the shared 11. A tile may still be in more than one group:
  // two columns joined by a row give two groups, each with all seven tiles.
  for (const Case& shape : std::vector<Case>{
           {"nothing", "1 1 2 / 2 3 1 / 1 2 2", ""},
           {"a row", "1 1 1 2 / 2 3 2 3", "00 01 02"},
           {"a column of four", "1 2 / 1 3 / 1 2 / 1 3", "00 10 20 30"},
           {"a square", "1 1 2 / 1 1 3 / 2 3 2", "00 01 10 11"},
           {"an L", "1 2 3 / 1 3 2 / 1 1 1", "00 10 20 21 22"},
           {"a T", "1 1 1 / 2 1 3 / 3 1 2", "01 11 21 00 02"},
           {"a plus", "2 1 3 / 1 1 1 / 3 1 2", "01 11 21 10 12"},
           {"a block of six", "1 1 / 1 1 / 1 1", "00 01 10 11 20 21"},
           {"two apart", "1 1 1 / 2 3 4 / 5 5 5", "00 01 02 | 20 21 22"},
           {"two columns that are only connected by a row", "1 2 1 / 1 3 1 / 1 1 1",
            "00 10 20 21 22 | 02 12 22 00 10 20 21"},
           {"a column that only touches a row absorbed by a square", "1 1 2 / 1 1 1 / 1 2 1 / 2 3 1",
            "00 01 10 11 20 12 | 12 22 32 00 01 10 11 20"},
           {"a hole ends a line", "1 1 . 1", ""},
           {"a piece without a tile ends a line", "1 1 _ 1", ""},
           {"tiles without colour", "C C C / M M M", ""},
           {"power tiles match by colour", "1 B1 V1", "00 01 02"},
       })
    EXPECT_EQ(Found(shape.picture), *shape.found ? shape.found : std::string()) << shape.name;
}

TEST_F(MatchesFinderTest, MatchesAcrossRemovedCells) {
  // Removes the piece itself from the board's data. The search then steps over the place and joins
  // 01 with 03, whereas a hole or a piece without a tile ends the line.
  prepare = [](TextBoard& board) { board.Data().Set({0, 2}, nullptr); };
  EXPECT_EQ(Found("1 1 2 1"), "00 01 03");
}

TEST_F(MatchesFinderTest, SkipsUnmatchableTiles) {
  prepare = [](TextBoard& board) { board.Tile(0, 1)->SetIsMoving(true); };
  EXPECT_EQ(Found("1 1 1"), "") << "a moving tile";
  prepare = [](TextBoard& board) { board.Tile(0, 0)->isTriggerCombined = true; };
  EXPECT_EQ(Found("1 B1 1"), "") << "a power tile that is being combined with another one";
  // The lines here are only two tiles long, so the square is the only possible match, and one tile
  // that refuses it is enough to prevent it.
  prepare = [](TextBoard& board) { board.Tile(1, 1)->canBeSquareMatched = false; };
  EXPECT_EQ(Found("1 1 / 1 1"), "") << "a tile that only matches in lines";
}

TEST_F(MatchesFinderTest, CountsMatchedTilesPerDirection) {
  Found("1 1 1 1 1 / 2 3 2 3 2");
  EXPECT_EQ(CountsAt(0, 2), (std::array<int, 4>{2, 0, 2, 0}));
  Found("1 1 / 1 1");
  EXPECT_EQ(CountsAt(0, 0), (std::array<int, 4>{0, 0, 1, 1}));
  EXPECT_EQ(CountsAt(1, 1), (std::array<int, 4>{1, 1, 0, 0}));
}

TEST_F(MatchesFinderTest, DoesNotMarkTilesWhenUndoing) {
  // The group must still be found, or the checks below would pass for a board without a match.
  EXPECT_NE(Found("1 1 1 / 2 1 2 / 3 1 3", true), "");
  // This tile is part of both the row and the column, so a search that marks tiles would leave its
  // traces here.
  const AbstractTile& middle = *board->Tile(0, 1);
  EXPECT_FALSE(middle.cantBeTarget);
  EXPECT_TRUE(middle.matchedWithTiles.empty());
  EXPECT_FALSE(middle.IsMatched());
}

}  // namespace qv
