#include <gtest/gtest.h>

#include "platform/content/Resources.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Picture.h"
#include "platform/draw/RegisterDrawing.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"
#include "platform/screen/Screen.h"

using namespace qv;

namespace {

// A small world on a real, though invisible, screen of 100 by 200 pixels, of which the camera shows 10 by 20 units.
struct DrawingTest : testing::Test {
  static void SetUpTestSuite() {
    RegisterDrawing();
    ASSERT_TRUE(Screen::Main().Open("Test", {100, 200}));
  }
  static void TearDownTestSuite() {
    Resources::All().Clear();
    Screen::Main().Close();
  }

  World world;
  Camera& camera = NewCamera();

  Camera& NewCamera() {
    Camera& made = world.NewObject("Camera").Add<Camera>();
    made.Place().SetPosition({0, 0, -10});
    made.orthographic = true;
    made.size = 10;
    made.clearColor = {0, 0, 1, 1};
    return made;
  }
  MeshRenderer& NewQuad(vec3 place, Color color, vec2 size = {2, 2}) {
    MeshRenderer& quad = world.NewObject("Quad").Add<MeshRenderer>();
    quad.mesh = Resources::All().Find<Mesh>("quad");
    quad.color = color;
    quad.Place().SetPosition(place);
    quad.Place().SetLocalScale({size, 1});
    return quad;
  }
  // The colour at this place of the world in the last frame, in whole steps of a tenth.
  Color ColorAt(vec2 place) {
    vec3 pixel = camera.WorldToScreen(vec3(place, 0));
    return glm::round(Screen::Main().Read().At(static_cast<int>(pixel.x), static_cast<int>(pixel.y)) * 10.0f) / 10.0f;
  }
};

const Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1};

TEST_F(DrawingTest, SortingDecidesWhatCoversWhat) {
  MeshRenderer& red = NewQuad({0, 0, 0}, RED);
  MeshRenderer& green = NewQuad({1, 0, 5}, GREEN);
  world.Step();
  EXPECT_EQ(ColorAt({-0.5f, 0}), RED);
  EXPECT_EQ(ColorAt({0.5f, 0}), RED) << "the nearer one covers";
  EXPECT_EQ(ColorAt({1.5f, 0}), GREEN);
  EXPECT_EQ(ColorAt({0, 5}), BLUE);
  green.order = 1;
  world.Step();
  EXPECT_EQ(ColorAt({0.5f, 0}), GREEN) << "order comes before distance";
  red.SetSortingLayer("Tiles");
  world.Step();
  EXPECT_EQ(ColorAt({0.5f, 0}), RED) << "the sorting layer comes before order";
  red.Object().layer = 3;
  camera.layers = LayerMask({"Default"});
  world.Step();
  EXPECT_EQ(ColorAt({-0.5f, 0}), BLUE) << "the camera does not draw that layer";
}

}  // namespace
