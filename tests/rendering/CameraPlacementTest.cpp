/*
 * Checks how cameras, and objects placed relative to them, react to the shape of the screen. The
 * fixture starts at 800 by 600, and most tests then resize the screen and compare positions,
 * scales or fields of view with values worked out from the aspect ratio. The orthographic cameras
 * have a size of 3, half the visible height, so the view is 8 by 6 units at the start. The last
 * two tests cover render textures shared by cameras or used without a renderer.
 */
#include "engine/flow/Match3Manager.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Image.h"
#include "rendering/RenderingTest.h"
#include "rendering/cameras/HorizontalFOVCamera.h"
#include "rendering/cameras/Match3BoardAlign.h"
#include "rendering/cameras/RenderCameraFade.h"
#include "rendering/cameras/RenderTextureBuilder.h"
#include "rendering/cameras/ScaleToCamera.h"

namespace qv {
namespace {

class CameraPlacementTest : public RenderingTest {
 protected:
  CameraPlacementTest() : camera(world.NewObject("Camera").Add<Camera>()) {
    Screen::Main().SetSize({800, 600});
  }
  // The main screen outlives the test, so its size is set back for the tests that follow.
  ~CameraPlacementTest() override { Screen::Main().SetSize({540, 960}); }

  Camera& camera;
};

TEST_F(CameraPlacementTest, KeepsHorizontalFieldOfView) {
  camera.fieldOfView = 60;
  auto& keeper = camera.Object().Add<HorizontalFOVCamera>();
  keeper.portrait.posOffset = {0, 2, 0};
  EXPECT_FLOAT_EQ(camera.fieldOfView, 60);
  // Half the visible width at distance 1: tan(30°) * 4 / 3, about 0.77. To keep it at 16:9, the
  // vertical field of view has to shrink to about 47 degrees.
  const float seen = std::tan(glm::radians(camera.fieldOfView) / 2) * 800 / 600;

  Screen::Main().SetSize({1600, 900});
  EXPECT_NEAR(std::tan(glm::radians(camera.fieldOfView) / 2) * 1600 / 900, seen, 0.001f);
  EXPECT_EQ(camera.Place().LocalPosition(), vec3(0));
  // In portrait, the camera keeps its own field of view and takes the position for that orientation.
  Screen::Main().SetSize({600, 800});
  EXPECT_FLOAT_EQ(camera.fieldOfView, 60);
  EXPECT_EQ(camera.Place().LocalPosition(), vec3(0, 2, 0));
}

TEST_F(CameraPlacementTest, KeepsDistanceToScreenEdge) {
  camera.orthographic = true;
  camera.size = 3;
  SceneObject& object = world.NewObject("Machine");
  // The object stays inactive until the camera and both alignments are set, so the component does
  // not start with unset fields.
  object.SetActive(false);
  auto& align = object.Add<Match3BoardAlign>();
  align.renderCamera = camera;
  align.alignH = AlignType::Right;
  align.alignV = AlignType::BottomLeft;
  object.SetActive(true);
  Step();
  EXPECT_NEAR(object.Place().Position().x, 0, 0.001f);

  // The object moves by half the width beyond 4:3.
  Screen::Main().SetSize({1200, 600});
  // The view is 12 units wide at 2:1 and would be 8 at 4:3, so the object moves by 2.
  EXPECT_NEAR(object.Place().Position().x, (12 - 8) / 2.0f, 0.001f);
  // In portrait it moves by half the height beyond 3:4, and by half the missing width.
  Screen::Main().SetSize({600, 1200});
  // The view is now 3 wide and 6 high. A height of 6 would be 4.5 wide at 3:4, which gives 0.75 in
  // x; a width of 3 would be 4 high, which gives -1 in y.
  EXPECT_NEAR(object.Place().Position().x, (4.5f - 3) / 2, 0.001f);
  EXPECT_NEAR(object.Place().Position().y, -(6 - 4) / 2.0f, 0.001f);
}

TEST_F(CameraPlacementTest, BackdropFillsViewAndKeepsRelativeScale) {
  camera.orthographic = true;
  camera.size = 3;
  auto& backdrop = world.NewObject("Backdrop").Add<ScaleToCamera>();
  backdrop.myCamera = camera;
  backdrop.scaleOnStart = backdrop.scaleObject = backdrop.moveToCenter =
      backdrop.differentPaddingOrientation = true;
  backdrop.positionX = 0.75f, backdrop.landScapePadding = 0.25f;
  Step();
  // The view reaches from -4 to 4, and three quarters of the way is 2. The landscape padding takes
  // a quarter of the width of 8, which leaves a scale of 6.
  EXPECT_NEAR(backdrop.Place().Position().x, 2, 0.001f);
  EXPECT_NEAR(backdrop.Place().LocalScale().x, 6, 0.001f);

  // Half the full size, as in the middle of an animation.
  backdrop.Place().SetLocalScale(vec3(3));
  // The view becomes 4 wide, and the landscape padding no longer applies, so the full scale is 4.
  // The backdrop was at 3 of 6 and must stay at half, which is 2.
  Screen::Main().SetSize({400, 600});
  Step(2);
  EXPECT_NEAR(backdrop.Place().LocalScale().x, 2, 0.001f);
}

TEST_F(CameraPlacementTest, AnchorsObjectToScreenCorner) {
  camera.orthographic = true;
  camera.size = 3;
  Match3Manager::Instance()->gameCamera = camera;
  auto& anchor = world.NewObject("Crane").Add<AnchorToAScreenCorner>();
  anchor.cornerReference = world.NewObject("Foot", &anchor.Object());
  anchor.cornerReference->Place().SetLocalPosition({1, -2, 0});
  anchor.cornerToAnchorTo = Corner::BottomRight;
  anchor.AnchorToCorner();
  // The foot, not the crane, must reach the corner at (4, -3). As the foot is offset by (1, -2),
  // the crane itself ends at (3, -1).
  EXPECT_LT(glm::distance(vec2(anchor.cornerReference->Place().Position()), vec2(4, -3)), 0.001f);
}

TEST_F(CameraPlacementTest, CamerasShareRenderTextureUntilReset) {
  SceneObject& screen = world.NewObject("Screen");
  screen.SetActive(false);
  screen.Add<MeshRenderer>();
  auto& builder = screen.Add<RenderTextureBuilder>();
  builder.sourceCameras = {camera};
  builder.MainTexProperty = "_SecondTex";
  builder.quad = world.NewObject("Frame");
  screen.SetActive(true);
  Camera& second = world.NewObject("Second").Add<Camera>();
  // This camera joins after the texture has been created and must get the same one.
  builder.AddCamera(second);
  ASSERT_TRUE(builder.RenderTexture());
  EXPECT_EQ(camera.target, builder.RenderTexture());
  EXPECT_EQ(second.target, builder.RenderTexture());
  EXPECT_EQ(builder.QuadRenderer()->material->GetTexture("_SecondTex"), builder.RenderTexture());
  // The frame takes the aspect ratio of the 800 by 600 screen.
  EXPECT_NEAR(builder.quad->Place().LocalScale().x, 4 / 3.0f, 0.001f);
  builder.ResetCameras();
  EXPECT_FALSE(camera.target || second.target);

  SceneObject& panel = world.NewObject("Panel");
  panel.SetActive(false);
  const Image& image = panel.Add<Image>();
  auto& small = panel.Add<RenderTextureBuilder>();
  // A fixed resolution is rounded to whole pixels, 63.6 to 64, and does not follow the later
  // change of screen size.
  small.isUi = true, small.fixedResolution = {63.6f, 32};
  panel.SetActive(true);
  Screen::Main().SetSize({400, 600});
  EXPECT_EQ(image.texture, small.RenderTexture());
  EXPECT_EQ(image.texture->width, 64);
}

TEST_F(CameraPlacementTest, RenderTextureWorksWithoutRenderer) {
  for (const bool isUi : {false, true}) {
    // The object has neither a mesh renderer nor an image to show the texture, yet the builder
    // must create it in both modes, also with a fade attached.
    SceneObject& bare = world.NewObject("Bare");
    bare.SetActive(false);
    auto& builder = bare.Add<RenderTextureBuilder>();
    builder.isUi = isUi;
    bare.Add<RenderCameraFade>();
    bare.SetActive(true);
    EXPECT_TRUE(builder.RenderTexture());
  }
}

}  // namespace
}  // namespace qv
