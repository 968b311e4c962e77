#include "rendering/RenderingTest.h"
#include "rendering/cells/BackgroundBoardPieceRenderer.h"

namespace qv {
namespace {

class OutlineTest : public RenderingTest {
 protected:
  // Returns the sides on which a cell draws the board's outline, clockwise from the left. The sign after each
  // side tells how its line begins: "(" at an outer corner of the board, ")" at an inner corner, "-" as a
  // continuation of the next cell's line.
  std::string Outline(int row, int column) {
    SceneObject& edges = *board->Piece(row, column)->PieceBackgroundRenderer()->Child("Edges");
    std::string text;
    for (const char* name : {"Left", "Top", "Right", "Bottom"}) {
      auto isShown = [&](const char* piece) { return edges.Child(name)->Child(piece)->IsActiveItself(); };
      if (!isShown("Line")) continue;
      text += name[0];
      text += isShown("Corner1") ? '(' : isShown("Corner1Inv") ? ')' : '-';
    }
    return text;
  }
};

TEST_F(OutlineTest, MatchesBoardShape) {
  struct Case {
    const char* board;
    std::vector<std::string> outline;  // row by row
  };
  const Case cases[]{
      {"1", {"L(T(R(B("}},
      {"1 1", {"L(T(B-", "T-R(B("}},
      // A notch, with an inner corner next to the lower left cell.
      {"# 1 / 1 1", {"", "L)T(R(", "L(T(B-", "R-B("}},
      // A hole in the middle has an outline of its own with inner corners only.
      {"1 1 1 / 1 # 1 / 1 1 1", {"L-T(", "T-B)", "T-R(", "L-R)", "", "L)R-", "L(B-", "T)B-", "R-B("}},
      // Tiles fall through this hole, so it belongs to the board.
      {"1 . 1", {"L(T(B-", "T-B-", "T-R(B("}},
      // Cells that touch only at their corners.
      {"1 # / # 1", {"L(T(R(B)", "", "", "L(T)R(B("}},
  };
  for (const Case& test : cases) {
    Show(test.board);
    std::vector<std::string> outline;
    for (int row = 0; row < board->Data().numRows; ++row)
      for (int column = 0; column < board->Data().numColumns; ++column)
        outline.push_back(Outline(row, column));
    EXPECT_EQ(outline, test.outline) << test.board;
    board->Root().Object().DestroyNow();
  }
}

TEST_F(OutlineTest, UpdatesWhenBoardChanges) {
  Show("1 2 3");
  EXPECT_EQ(Outline(0, 0), "L(T(B-");
  board->Piece(0, 1)->DisableBoardPiece(true);
  EXPECT_EQ(Outline(0, 0), "L(T(R(B(");
  EXPECT_FALSE(board->Piece(0, 1)->PieceBackgroundRenderer()->Child("Background")->IsActive());
  board->Piece(0, 1)->ReEnableBoardPiece();
  EXPECT_EQ(Outline(0, 0), "L(T(B-");
}

}  // namespace
}  // namespace qv
