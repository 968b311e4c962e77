/*
 * Exercises single board pieces: how they link to the next piece along gravity, how they report
 * tile changes, how they are disabled and restored, and how they relate to their neighbours. Links
 * are computed when the board is built, so tests that change a gravity direction afterwards call
 * UpdateLinks before they look at a link.
 */
#include "support/RecordingEngine.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

using namespace qv;

namespace {

class BoardPieceTest : public TestWorld {
 protected:
  RecordingEngine engine;
};

}  // namespace

TEST_F(BoardPieceTest, TilesFallThroughOpenHolesOnly) {
  TextBoard board(world, R"(1 1 1
                            . . _
                            . # _
                            2 2 2)");
  EXPECT_EQ(board.Piece(0, 0)->TopLink(), nullptr);
  // Bottom links skip open holes, so rows 0, 1 and 2 all lead to row 3. Top links do not skip: row
  // 3 points to the hole right above it.
  for (int row : {0, 1, 2}) EXPECT_EQ(board.Piece(row, 0)->BottomLink(), board.Piece(3, 0)) << row;
  EXPECT_EQ(board.Piece(3, 0)->TopLink(), board.Piece(2, 0));
  EXPECT_EQ(board.Piece(2, 0)->TopLink(), board.Piece(1, 0));

  // The closed hole in row 2 cuts the column, so neither the open hole above it nor the piece
  // below it has a link across.
  EXPECT_EQ(board.Piece(1, 1)->BottomLink(), nullptr);
  EXPECT_EQ(board.Piece(3, 1)->TopLink(), nullptr);
  EXPECT_TRUE(board.Piece(2, 1)->IsBlocked());
  // An empty cell is not a hole: it can hold a tile and ends the search at once.
  EXPECT_EQ(board.Piece(0, 2)->BottomLink(), board.Piece(1, 2));
}

TEST_F(BoardPieceTest, NeighboursDependOnGravityDirection) {
  TextBoard board(world, "1 2 3 / 4 5 6 / 7 8 9");
  Match3BoardPiece* middle = board.Piece(1, 1);
  const struct {
    TileGravityDirection gravity;
    // Neighbours are relative to the fall and turn with it clockwise. With gravity to the left,
    // "bottom" is column 0 and "right" is the row below.
    BoardCoord bottom, right;
    int sign;
  } cases[]{{TileGravityDirection::Bottom, {2, 1}, {1, 2}, 1},
            {TileGravityDirection::Left, {1, 0}, {2, 1}, 1},
            {TileGravityDirection::Top, {0, 1}, {1, 0}, -1},
            {TileGravityDirection::Right, {1, 2}, {0, 1}, -1}};
  for (const auto& [gravity, bottom, right, sign] : cases) {
    middle->gravityDirection = gravity;
    EXPECT_EQ(middle->GetNeighbor(LinkType::Bottom)->BoardPosition(), bottom) << NameOf(gravity);
    EXPECT_EQ(middle->GetNeighbor(LinkType::Right)->BoardPosition(), right) << NameOf(gravity);
    EXPECT_EQ(middle->GravitySign(), sign) << NameOf(gravity);
  }
}

TEST_F(BoardPieceTest, HolesLinkAroundCorners) {
  TextBoard board(world, "1 2 3 / . 4 5 / . . 6");
  // The path from (0, 0) goes down through (1, 0) to (2, 0), then right through (2, 1) to the tile
  // at (2, 2).
  for (int column : {0, 1}) board.Piece(2, column)->gravityDirection = TileGravityDirection::Right;
  // The old link is cleared so that the result can only come from the update.
  board.Piece(0, 0)->SetLink(LinkType::Bottom, nullptr);
  board.Piece(0, 0)->UpdateLinks();
  EXPECT_EQ(board.Piece(0, 0)->BottomLink(), board.Piece(2, 2));
}

TEST_F(BoardPieceTest, ClosedHoleDoesNotBreakSidewaysLink) {
  TextBoard board(world, "1 2 / 3 #");
  board.Piece(0, 1)->gravityDirection = TileGravityDirection::Left;
  // Only the closed hole is updated. The piece above it now falls to the left, so the hole must
  // not cut its link.
  board.Piece(1, 1)->UpdateLinks();
  EXPECT_EQ(board.Piece(0, 1)->BottomLink(), board.Piece(0, 0));
}

TEST_F(BoardPieceTest, HolesFacingEachOtherHaveNoLink) {
  TextBoard board(world, "1 / . / . / 2");
  // Row 1 leads down to row 2, which leads back up. The search has to end with no link instead of
  // circling between the two.
  board.Piece(2, 0)->gravityDirection = TileGravityDirection::Top;
  board.Piece(0, 0)->SetLink(LinkType::Bottom, nullptr);
  board.Piece(0, 0)->UpdateLinks();
  EXPECT_EQ(board.Piece(0, 0)->BottomLink(), nullptr);
}

TEST_F(BoardPieceTest, ReportsTileChangesAndIsBlockedByBlockers) {
  TextBoard board(world, "1 2 M");
  std::string seen;
  Owner listener;
  AbstractBoardPiece::OnTileChanged.Subscribe(
      &listener, [&](AbstractBoardPiece& piece, AbstractTile* now, AbstractTile* old) {
        // Each change is written as column, new colour, old colour, with "-" for no tile. "021"
        // means that column 0 now holds 2 and held 1.
        seen += std::to_string(piece.BoardPosition().col) + (now ? std::to_string(now->tileColor) : "-") +
                (old ? std::to_string(old->tileColor) : "-") + " ";
      });
  board.Data().SwitchTiles(*board.Tile(0, 0), *board.Tile(0, 1));
  EXPECT_EQ(std::exchange(seen, {}), "021 112 ");
  board.Piece(0, 0)->MoveTileTo(*board.Piece(0, 1));
  // The moved tile replaces the one in column 1, and the piece it left reports that it is empty.
  EXPECT_EQ(std::exchange(seen, {}), "121 0-2 ");
  // Column 0 is already empty, so removing its tile again raises no event.
  board.Piece(0, 0)->RemoveTile();
  EXPECT_EQ(seen, "");

  EXPECT_TRUE(board.Piece(0, 2)->IsBlocked());
  board.Piece(0, 2)->RemoveTile();
  EXPECT_FALSE(board.Piece(0, 2)->IsBlocked());
}

TEST_F(BoardPieceTest, CanBeDisabledAndReEnabled) {
  TextBoard board(world, "1 / 2s / 3");
  Match3BoardPiece* middle = board.Piece(1, 0);
  middle->DisableBoardPiece(true);
  Step();
  EXPECT_EQ(board.Text(), BoardText("1 / # / 3"));
  // A disabled piece must also leave the engine's spawners, or tiles would still be created at a
  // hole.
  EXPECT_TRUE(engine.spawners.empty());
  EXPECT_EQ(board.Piece(0, 0)->BottomLink(), nullptr);

  middle->ReEnableBoardPiece();
  // The piece comes back without its tile, and both neighbours link to it again.
  EXPECT_EQ(board.Text(), BoardText("1 / _ / 3"));
  EXPECT_EQ(board.Piece(0, 0)->BottomLink(), middle);
  EXPECT_EQ(board.Piece(2, 0)->TopLink(), middle);
}

TEST_F(BoardPieceTest, StaysBlockedWhenReEnabledWithBlocker) {
  TextBoard board(world, "1 M");
  for (int column : {0, 1}) {
    board.Piece(0, column)->DisableBoardPiece(false);
    board.Piece(0, column)->ReEnableBoardPiece();
    // Enabling a piece must not simply clear its blocked state: column 0 comes back open, column 1
    // with its blocker does not.
    EXPECT_EQ(board.Piece(0, column)->IsBlocked(), column == 1);
  }
}

TEST_F(BoardPieceTest, MarksOutermostPiecesAsBorder) {
  TextBoard board(world, R"(. _ _ _ .
                            _ _ _ _ _
                            _ _ _ _ _
                            _ _ _ _ _)");
  board.Data().MarkBoardBounds();
  std::string border;
  board.Data().ApplyActionToAll(
      [&](AbstractBoardPiece* piece) { border += piece->IsBorderPiece() ? 'x' : '.'; });
  // Read it as rows of five: ".xxx.", "x...x", "x...x", "xxxxx". Holes in the corners are not
  // border pieces.
  EXPECT_EQ(border, ".xxx.x...xx...xxxxxx");
}

TEST_F(BoardPieceTest, DetectsAdjacentAndCollinearPieces) {
  TextBoard board(world, "_ _ _ / _ _ _ / _ _ _");
  const Match3BoardPiece& corner = *board.Piece(0, 0);
  std::string beside, around, inLine;
  board.Data().ApplyCancellableActionToAll([&](AbstractBoardPiece* piece) {
    beside += corner.IsAdjacentTo(piece) ? 'x' : '.';
    around += corner.IsAreaAdjacentTo(piece) ? 'x' : '.';
    inLine += corner.IsCollinearWith(*piece) ? 'x' : '.';
    // Returning false ends the walk after (2, 1), so each string has eight marks instead of nine.
    return piece != board.Piece(2, 1);
  });
  EXPECT_EQ(beside, ".x.x....");
  EXPECT_EQ(around, ".x.xx...");
  // The corner is in line with itself but not adjacent to itself.
  EXPECT_EQ(inLine, "xxxx..x.");
}
