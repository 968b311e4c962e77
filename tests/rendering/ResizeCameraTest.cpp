/*
 * Checks that the board stays visible in windows of many shapes, clear of the space the user
 * interface covers. The fixture loads the board view template and keeps its fitter together with
 * the first camera that the fitter controls. The tests set a window size, show a board, lock the
 * camera on it and let a few steps pass before they measure. Some project the outer pieces to the
 * screen, others compare the camera's size and position with fixed numbers.
 */
#include "platform/draw/Camera.h"
#include "rendering/RenderingTest.h"
#include "rendering/cameras/CustomAspectRatio.h"
#include "rendering/cameras/ResizeCamera.h"
#include "ui/layout/WideRect.h"

namespace qv {
namespace {

class ResizeCameraTest : public RenderingTest {
 protected:
  ResizeCameraTest() {
    world.Instantiate(*FindTemplate("templates/Level/board_view"));
    fitter = world.Find<ResizeCamera>();
    camera = fitter->myCameras.front();
  }
  // The main screen is reached through a static call and is not part of the test's world, so its
  // size is put back for the tests that follow.
  ~ResizeCameraTest() override { Screen::Main().SetSize({540, 960}); }

  void ShowFullBoard(int rows, int columns) {
    std::string picture;
    for (int row = 0; row < rows; ++row) {
      for (int column = 0; column < columns; ++column) picture += "1 ";
      picture += "\n";
    }
    Show(picture);
    board->Root().LockBoardCamera();
  }

  Ref<ResizeCamera> fitter;
  Ref<Camera> camera;
};

TEST_F(ResizeCameraTest, ShowsWholeBoardInEveryWindowSize) {
  for (const ivec2 cells : {ivec2(9, 9), ivec2(5, 5), ivec2(4, 9), ivec2(9, 4), ivec2(12, 12)}) {
    ShowFullBoard(cells.y, cells.x);
    for (const ivec2 window : {ivec2(540, 960), ivec2(1080, 1920), ivec2(768, 1024), ivec2(1024, 768),
                               ivec2(1920, 1080), ivec2(600, 600), ivec2(400, 1200)}) {
      SCOPED_TRACE(::testing::Message() << cells.x << " columns and " << cells.y << " rows in a window of "
                                        << window.x << " by " << window.y);
      world.clock.timeScale = 0;  // the game may be paused
      Screen::Main().SetSize(window);
      Step(3);
      world.clock.timeScale = 1;
      // The canvas of the user interface scales with the window, but always has at least this size.
      const float unit = std::min(static_cast<float>(window.x) / 540, static_cast<float>(window.y) / 960);
      // Row 0 is at the top, so the last row's first piece and the first row's last piece, each
      // moved outwards by half a cell, span the board.
      const vec3 low =
          camera->WorldToScreen(board->Piece(cells.y - 1, 0)->Place().Position() - vec3(0.5f, 0.5f, 0));
      const vec3 high =
          camera->WorldToScreen(board->Piece(0, cells.x - 1)->Place().Position() + vec3(0.5f, 0.5f, 0));
      // In a wide window, the user interface is on the left.
      const bool isBeside = WideRect::HasRoomBeside(window);
      // Without the interface beside the board, a window of 1080 by 1920 has unit 2, so the board
      // must stay between 380 and 1920 - 300 = 1620 pixels in height.
      EXPECT_GT(low.x, isBeside ? 234 * unit : 0);
      EXPECT_LT(high.x, window.x);
      EXPECT_GT(low.y, (isBeside ? 16 : 190) * unit);
      EXPECT_LT(high.y, static_cast<float>(window.y) - (isBeside ? 16 : 150) * unit);
    }
    board->Root().Object().DestroyNow();
  }
}

TEST_F(ResizeCameraTest, KeepsLowerBoardEdgeAtAnyWindowWidth) {
  for (const int rows : {5, 7, 8, 9}) {
    ShowFullBoard(rows, 9);
    const auto lowerEdge = [&](ivec2 window) {
      Screen::Main().SetSize(window);
      Step(3);
      // Distance from the centre of the lowest row to the lower edge of the board's outline,
      // margin included. It is subtracted on all axes, but only the height is read.
      const float outline = fitter->distanceBetweenPieces / 2 + fitter->margin;
      return camera->WorldToScreen(board->Piece(rows - 1, 0)->Place().Position() - vec3(outline)).y;
    };
    const float usual = lowerEdge({540, 960});
    for (const int width : {600, 720, 960, 1280})
      EXPECT_NEAR(lowerEdge({width, 960}), usual, 1) << rows << " rows, window width " << width;
    board->Root().Object().DestroyNow();
  }
}

TEST_F(ResizeCameraTest, LeavesNoMarginsByDefault) {
  SceneObject& plain = world.NewObject("Plain");
  auto& seeing = plain.Add<Camera>();
  seeing.orthographic = true;
  plain.Add<ResizeCamera>().myCameras = {seeing};
  Screen::Main().SetSize({1080, 1920});
  ShowFullBoard(9, 9);
  Step(3);
  EXPECT_NEAR(seeing.size, 8.064f, 0.001f);
}

// If the user interface covers nothing, the columns of the widest board fill a portrait window.
TEST_F(ResizeCameraTest, KeepsTileSizeAcrossBoards) {
  fitter->coveredAbove = fitter->coveredBelow = fitter->margin = 0;
  Screen::Main().SetSize({1080, 1920});
  ShowFullBoard(8, 8);
  Step(3);
  // Eight columns get the same size as the nine columns in LeavesNoMarginsByDefault, so a smaller
  // board is not zoomed in.
  EXPECT_NEAR(camera->size, 8.064f, 0.001f);
  EXPECT_NEAR(camera->Place().LocalPosition().x, 3.54f, 0.001f);
  EXPECT_NEAR(camera->Place().LocalPosition().y, -0.476f, 0.001f);

  board->Root().aspectRatiosConfs.resize(8);
  // The three numbers are added to size, height and sideways position in this order: 8.064 + 0.5,
  // -0.476 - 1 and 3.54 + 0.25. The list is indexed by the ratio, so it must be long enough first.
  board->Root().aspectRatiosConfs[CustomAspectRatio::AspectRatio_9_16] = {0.5f, -1, 0.25f};
  board->Root().LockBoardCamera();
  Step(3);
  EXPECT_NEAR(camera->size, 8.564f, 0.001f);
  EXPECT_NEAR(camera->Place().LocalPosition().x, 3.79f, 0.001f);
  EXPECT_NEAR(camera->Place().LocalPosition().y, -1.476f, 0.001f);
}

// The nearest ratio does not always win: 0.59 is closer to 9:16 (0.5625) than to 10:16 (0.625),
// yet counts as 10:16. NaN fails every ordered comparison and ends up as None.
TEST(CustomAspectRatioTest, ClassifiesAspectRatios) {
  using Ratio = CustomAspectRatio;
  EXPECT_EQ(Ratio::GetCurrent(1.74f), Ratio::AspectRatio_16_9);
  EXPECT_EQ(Ratio::GetCurrent(1.55f), Ratio::AspectRatio_16_10);
  EXPECT_EQ(Ratio::GetCurrent(1), Ratio::AspectRatio_3_4);
  EXPECT_EQ(Ratio::GetCurrent(0.59f), Ratio::AspectRatio_10_16);
  EXPECT_EQ(Ratio::GetCurrent(0.5625f), Ratio::AspectRatio_9_16);
  EXPECT_EQ(Ratio::GetCurrent(std::nanf("")), Ratio::None);
}

}  // namespace
}  // namespace qv
