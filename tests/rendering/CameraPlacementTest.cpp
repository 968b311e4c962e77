#include "platform/draw/Camera.h"
#include "rendering/RenderingTest.h"
#include "rendering/cameras/HorizontalFOVCamera.h"
#include "rendering/cameras/Match3BoardAlign.h"

namespace qv {
namespace {

class CameraPlacementTest : public RenderingTest {
 protected:
  CameraPlacementTest() : camera(world.NewObject("Camera").Add<Camera>()) {
    Screen::Main().SetSize({800, 600});
  }
  ~CameraPlacementTest() override { Screen::Main().SetSize({540, 960}); }

  Camera& camera;
};

TEST_F(CameraPlacementTest, KeepsWhatIsSeenFromSideToSide) {
  camera.fieldOfView = 60;
  auto& keeper = camera.Object().Add<HorizontalFOVCamera>();
  keeper.portrait.posOffset = {0, 2, 0};
  EXPECT_FLOAT_EQ(camera.fieldOfView, 60);
  const float seen = std::tan(glm::radians(camera.fieldOfView) / 2) * 800 / 600;

  Screen::Main().SetSize({1600, 900});
  EXPECT_NEAR(std::tan(glm::radians(camera.fieldOfView) / 2) * 1600 / 900, seen, 0.001f);
  EXPECT_EQ(camera.Place().LocalPosition(), vec3(0));
  // Upright it keeps its own angle and takes the other place.
  Screen::Main().SetSize({600, 800});
  EXPECT_FLOAT_EQ(camera.fieldOfView, 60);
  EXPECT_EQ(camera.Place().LocalPosition(), vec3(0, 2, 0));
}

TEST_F(CameraPlacementTest, KeepsTheDistanceFromAScreenSide) {
  camera.orthographic = true;
  camera.size = 3;
  SceneObject& object = world.NewObject("Machine");
  object.SetActive(false);
  auto& align = object.Add<Match3BoardAlign>();
  align.renderCamera = camera;
  align.alignH = AlignType::Right;
  align.alignV = AlignType::BottomLeft;
  object.SetActive(true);
  Step();
  EXPECT_NEAR(object.Place().Position().x, 0, 0.001f);

  // Half of what is wider than 4 by 3.
  Screen::Main().SetSize({1200, 600});
  EXPECT_NEAR(object.Place().Position().x, (12 - 8) / 2.0f, 0.001f);
  // And of what is higher than 3 by 4, where the width then also counts.
  Screen::Main().SetSize({600, 1200});
  EXPECT_NEAR(object.Place().Position().x, (4.5f - 3) / 2, 0.001f);
  EXPECT_NEAR(object.Place().Position().y, -(6 - 4) / 2.0f, 0.001f);
}

}  // namespace
}  // namespace qv
