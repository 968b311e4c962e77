/*
 * Checks the free functions that find pieces, tiles and positions on the current board, first with
 * no board and then with a 3 by 3 one.
 */
#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {
namespace {

using BoardLookUpsTest = TestWorld;

TEST_F(BoardLookUpsTest, FindsPiecesAndTilesOnCurrentBoard) {
  EXPECT_TRUE(GetBoardPieces({0, 0}, {9, 9}).empty());
  // Without a board the row and column themselves serve as the position.
  EXPECT_EQ(GetBoardPosition(2, 1), vec3(2, 1, 0));
  TextBoard board(world, "1 2 1 / 1 _ 2 / 1 1 1");

  // The rectangle extends past the board, which leaves row 2, columns 1 and 2.
  EXPECT_EQ(GetBoardPieces({1.5f, 2}, {2, 1}),
            (std::vector<AbstractBoardPiece*>{board.Piece(2, 1), board.Piece(2, 2)}));
  EXPECT_TRUE(GetBoardPieces({7, 7}, {2, 2}).empty());
  EXPECT_EQ(GetBoardPieces<Match3BoardPiece>().size(), 9u);
  EXPECT_EQ(GetBoardPiece(3, 0), nullptr);
  EXPECT_EQ(GetBoardPosition(1, 2), board.Piece(1, 2)->Place().Position());

  auto isRed = [](const AbstractTile& tile) { return tile.tileColor == 1; };
  // Two red tiles lie in row 0, one in row 1 and three in row 2.
  EXPECT_EQ(GetTilesOnBoard(isRed).size(), 6u);
  EXPECT_EQ(GetTilesOnBoard(isRed, {{-1, -1, 9, 9}, {1, 0, 2, 1}}).size(), 3u);
}

}  // namespace
}  // namespace qv
