/*
 * Tests the conversion between world, screen and viewport positions, and the counting of draw
 * calls without a window. The camera stands at (1, 2, -10), so the world point (1, 2, 0) is at the
 * centre of the screen at a distance of 10. Screen positions are in pixels and viewport positions
 * run from 0 to 1, both from the lower left, with the distance as z.
 */
#include "platform/draw/Camera.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"
#include "platform/screen/Screen.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

// The fixture of tests for cameras. There is no window, only a screen size of 400 by 800 pixels.
struct CameraTest : TestWorld {
  Camera& camera = world.NewObject("Camera").Add<Camera>();
  CameraTest() {
    Screen::Main().SetSize({400, 800});
    camera.Place().SetPosition({1, 2, -10});
  }
  // The screen is shared with other tests, so the size must not stay changed.
  ~CameraTest() override { Screen::Main().SetSize({540, 960}); }
};

void ExpectNear(vec3 a, vec3 b) { EXPECT_LT(glm::distance(a, b), 0.01f) << a.x << " " << a.y << " " << a.z; }

TEST_F(CameraTest, OrthographicProjectionIgnoresDepth) {
  camera.orthographic = true;
  // The size is half the visible height: 8 units fill 800 pixels, so a unit is 100 pixels. The
  // point (2, 3) is one unit right of and above the centre, which gives (200 + 100, 400 + 100).
  camera.size = 4;
  ExpectNear(camera.WorldToScreen({1, 2, 0}), {200, 400, 10});
  ExpectNear(camera.WorldToScreen({2, 3, 5}), {300, 500, 15});
  ExpectNear(camera.WorldToViewport({-1, 6, 0}), {0, 1, 10});
  ExpectNear(camera.ScreenToWorld({300, 500, 15}), {2, 3, 5});
}

TEST_F(CameraTest, PerspectiveShrinksWithDistance) {
  // At 90 degrees the view reaches as far up as the point is away. Ten units up are at the upper
  // edge at distance 10, but only halfway there at distance 20: 400 + 200 = 600.
  camera.fieldOfView = 90;
  ExpectNear(camera.WorldToScreen({1, 2 + 10, 0}), {200, 800, 10});
  ExpectNear(camera.WorldToScreen({1, 2 + 10, 10}), {200, 600, 20});
  ExpectNear(camera.ViewportToWorld({1, 0.5f, 10}), {6, 2, 0});
  // Raises the picture by a quarter of the screen height, so the centre moves from 400 to 600.
  camera.rise = 0.25f;
  ExpectNear(camera.WorldToScreen({1, 2, 0}), {200, 600, 10});
}

TEST_F(CameraTest, NarrowScreenKeepsHorizontalFieldOfView) {
  camera.fieldOfView = 90;
  // The screen's aspect of 0.5 is below this limit, so the width is kept as for an aspect of 1: 10
  // units to each side at distance 10. The height then doubles to 20 units each way.
  camera.narrowest = 1;
  ExpectNear(camera.WorldToScreen({1 + 10, 2, 0}), {400, 400, 10});
  ExpectNear(camera.WorldToScreen({1, 2 + 20, 0}), {200, 800, 10});
}

TEST_F(CameraTest, PointsSurviveProjectionRoundTrip) {
  // A turned camera, a partial viewport and a raised picture make sure that each conversion undoes
  // all of them.
  camera.Place().SetAngles({20, -30, 45});
  camera.viewport = {{0.5f, 0.25f}, {0.5f, 0.5f}};
  camera.rise = 0.1f;
  for (bool orthographic : {true, false}) {
    camera.orthographic = orthographic;
    for (vec3 point : {vec3(3, 1, 4), vec3(-2, 5, 9)}) {
      ExpectNear(camera.ScreenToWorld(camera.WorldToScreen(point)), point);
      ExpectNear(camera.ViewportToWorld(camera.WorldToViewport(point)), point);
      vec3 pixel = camera.WorldToScreen(point);
      Ray ray = camera.RayThrough(pixel);
      vec3 way = point - ray.origin;
      // The dot product gives the distance along the ray to the place nearest to the point. That
      // place is the point itself only if the ray passes through it.
      ExpectNear(ray.At(glm::dot(way, ray.direction)), point);
    }
  }
}

TEST_F(CameraTest, CountsDrawCallsWithoutWindow) {
  ASSERT_FALSE(Screen::Main().IsOpen());
  const Sprite* red = Resources::All().Find<Sprite>("tiles/red");
  ASSERT_TRUE(red);
  EXPECT_GT(red->texture->width, 0);
  EXPECT_FLOAT_EQ(red->size.x, 1) << "a tile must be as wide as a cell of the board";
  // The first two sprites are in view and have two triangles each, which makes 4. They share a
  // texture, so one call is enough.
  for (float x : {0.0f, 2.0f, 500.0f}) {
    SpriteRenderer& sprite = world.NewObject("Sprite").Add<SpriteRenderer>();
    sprite.sprite = red;
    sprite.Place().SetPosition({x, 0, 0});
  }
  Step();
  EXPECT_EQ(world.Get<Drawing>().Counts().triangles, 4) << "the third sprite is outside the view";
  EXPECT_EQ(world.Get<Drawing>().Counts().calls, 1);
}

}  // namespace
}  // namespace qv
