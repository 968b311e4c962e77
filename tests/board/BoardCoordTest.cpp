/*
 * Checks the bounds, clamping and name parsing of board coordinates, which are written row first.
 */
#include "board/BoardCoord.h"
#include "support/TestWorld.h"

using namespace qv;

using BoardCoordTest = TestWorld;

TEST_F(BoardCoordTest, ChecksAndClampsToBounds) {
  // The limits come in the other order, columns then rows: row 9 fits in 10 rows and column 7 in 8
  // columns.
  EXPECT_TRUE((BoardCoord{9, 7}.IsValid(8, 10)));
  EXPECT_FALSE((BoardCoord{7, 9}.IsValid(8, 10)));
  BoardCoord place{0, 7};
  // The sum {-1, 8} is clamped on both axes; the maximum 7 is inclusive.
  place.OffsetByAndClamp({-1, 1}, 7, 7);
  EXPECT_EQ(place, (BoardCoord{0, 7}));
}

TEST_F(BoardCoordTest, ParsesObjectNames) {
  EXPECT_EQ(BoardCoord::ParseCoordFromString("[3,5] NormalBoardPiece"), (BoardCoord{3, 5}));
  EXPECT_EQ(BoardCoord::ParseCoordFromString("[ 12 , 3 ] Tile"), (BoardCoord{12, 3}));
  EXPECT_EQ(BoardCoord::ParseCoordFromString("3,4] x"), (BoardCoord{3, 4}));
  for (const char* wrong : {"[3,5] a,b", "[1;2] x", "[1,2 x", "[one,2] x", "", "]"}) {
    ExpectError(std::string("Invalid board piece naming format: ") + wrong);
    EXPECT_EQ(BoardCoord::ParseCoordFromString(wrong), NO_POSITION) << wrong;
  }
}
