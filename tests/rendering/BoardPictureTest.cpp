/*
 * Draws a full level and a series of bursts in a real window and limits the number of draw calls.
 * Each test shows a board, locks the camera, lets time pass and reads the counts of the drawing.
 * Saving pictures is optional and does not affect the checks.
 */
#include <cstdlib>

#include "board/ITileGraphics.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Picture.h"
#include "rendering/RenderingTest.h"

namespace qv {
namespace {

// Draws boards in an offscreen window. Set QUORVANE_PICTURES to a folder to save the pictures there.
class BoardPictureTest : public RenderingTest {
 protected:
  BoardPictureTest() {
    Screen::Main().Open("Board", {540, 960});
    world.Instantiate(*FindTemplate("templates/Level/board_view"));
  }
  ~BoardPictureTest() override { Screen::Main().Close(); }

  void Save(const std::string& name) {
    if (const char* folder = std::getenv("QUORVANE_PICTURES"))
      Screen::Main().SavePicture(std::string(folder) + "/" + name + ".png");
  }
};

TEST_F(BoardPictureTest, DrawsLevelWithFewCalls) {
  Show(R"(# 3 1 3 4 2 4 #
          5 1 2 2 1 3 2 1
          2 4 5 5 3 1 C 2
          2 1 H2 1 3 1 1 4
          1 3 5 2 2 5 4 2
          1 5 3 1 5 B1 5 4
          3 2 3 4 5 1 4 2
          # 2 4 5 4 5 3 #)");
  board->Root().LockBoardCamera();
  StepSeconds(3);
  Save("level");
  // The limit holds for the whole board of 60 cells, so tiles must share calls. It is read at the
  // first window size; the sizes below only produce pictures.
  EXPECT_LT(world.Get<Drawing>().Counts().calls, 20);
  for (const ivec2 window : {ivec2(1080, 1920), ivec2(1280, 800), ivec2(768, 1024), ivec2(400, 1000)}) {
    Screen::Main().SetSize(window);
    Step(10);
    Save(Format("level_{0}x{1}", window.x, window.y));
  }
}

TEST_F(BoardPictureTest, DrawsBurstsWithFewCalls) {
  Show(R"(1 2 3 4 5 6 7
          1 2 3 4 5 6 7
          1 2 3 4 5 6 7
          1 2 3 4 5 6 7)");
  board->Root().LockBoardCamera();
  StepSeconds(2);
  for (int column = 0; column < 7; ++column) {
    Match3Logic::OnPointsObtained(*board->Tile(1, column), 60 * (column + 1), column + 1);
    for (int row = 0; row < 3; ++row) {
      // The burst is spawned through the tile's graphics, so this must come before the tile is
      // removed.
      board->Tile(row, column)->Graphics()->SpawnDestroyRenderer();
      board->Tile(row, column)->RemoveAtOnce();
    }
    // Leaves four frames between columns, so the picture shows bursts of different ages.
    Step(4);
  }
  Save("burst");
  EXPECT_LT(world.Get<Drawing>().Counts().calls, 20);
}

}  // namespace
}  // namespace qv
