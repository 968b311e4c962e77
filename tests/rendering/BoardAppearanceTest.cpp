/*
 * Checks the fading of the whole board view and the markers on hinted tiles. During a fade the
 * camera draws into a texture whose material carries the alpha; a fully visible board is drawn
 * straight to the screen. Both tests trigger the game's static events and then read the resulting
 * scene.
 */
#include "engine/moves/HintsController.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "rendering/RenderingTest.h"
#include "rendering/cameras/RenderCameraFade.h"
#include "rendering/cameras/RenderTextureBuilder.h"

namespace qv {
namespace {

// Tests effects on the board as a whole.
class BoardAppearanceTest : public RenderingTest {
 protected:
  BoardAppearanceTest() : view(world.Instantiate(*FindTemplate("templates/Level/board_view"))) {}

  SceneObject& view;
};

TEST_F(BoardAppearanceTest, FadesInAndOut) {
  auto& picture = *view.FindInTree<RenderTextureBuilder>();
  const Camera& camera = *picture.sourceCameras.front();
  auto alpha = [&] { return picture.Object().Find<Renderer>()->material->GetNumber("_Alpha"); };
  EXPECT_EQ(alpha(), 0);
  EXPECT_EQ(camera.target, picture.RenderTexture());

  // The arguments act as a delay and a duration in seconds: alpha is still 0 at 1.9, about 0.5 at
  // 3 and 1 at 4.1.
  Match3Logic::OnShowBoard(2, 2);
  StepSeconds(1.9f);
  EXPECT_EQ(alpha(), 0);
  StepSeconds(1.1f);
  EXPECT_NEAR(alpha(), 0.5f, 0.05f);
  const Texture* before = picture.RenderTexture();
  // A new screen size replaces the texture, so the camera has to be pointed at the new one or it
  // would go on drawing into the old.
  Screen::Main().SetSize({1080, 1920});
  EXPECT_NE(picture.RenderTexture(), before);
  EXPECT_EQ(camera.target, picture.RenderTexture());
  Screen::Main().SetSize({540, 960});

  // Once the board is fully visible, the camera draws directly to the screen again.
  StepSeconds(1.1f);
  EXPECT_EQ(alpha(), 1);
  EXPECT_EQ(camera.target, nullptr);
  EXPECT_FALSE(camera.clears);

  Match3Logic::OnHideBoard(0, 1);
  StepSeconds(1.1f);
  EXPECT_EQ(alpha(), 0);
  EXPECT_EQ(camera.target, picture.RenderTexture());
}

TEST_F(BoardAppearanceTest, MarksHintedTiles) {
  Show("1 1 2 1");
  auto markers = [this] {
    int shown = 0, all = 0;
    for (SceneObject* child : board->Root().Object().Children())
      if (child->name.starts_with("hint")) ++all, shown += child->IsActive();
    return std::pair(shown, all);
  };
  PossibleMatch hint{board->Tile(0, 3), TileMoveDirection::Left, {}};
  for (int column : {0, 1, 3}) hint.matcheableTiles.push_back(board->Tile(0, column));
  HintsController::OnAnimHintTiles(hint);
  EXPECT_EQ(markers(), std::pair(3, 3));
  // The shorter hint needs two markers. The third is only hidden, so the total stays at three and
  // markers are reused.
  hint.matcheableTiles.pop_back();
  HintsController::OnAnimHintTiles(hint);
  EXPECT_EQ(markers(), std::pair(2, 3));
  HintsController::OnStopAnimHintTiles();
  EXPECT_EQ(markers(), std::pair(0, 3));
}

}  // namespace
}  // namespace qv
