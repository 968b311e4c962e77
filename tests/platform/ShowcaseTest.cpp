/*
 * Loads the showcase scene in a window, runs it for 90 frames and reads the picture back. Each
 * named rectangle of that picture must then hold a minimum number of distinct colors, so a feature
 * that draws nothing is reported by its name.
 */
#include "platform/draw/Drawing.h"
#include "platform/draw/Picture.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/particles/TrailRenderer.h"
#include "platform/screen/Screen.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using ShowcaseTest = TestWorld;

// Draws everything at once on a real screen. Nothing may be logged as an error, and no part of the picture
// may be empty.
TEST_F(ShowcaseTest, DrawsAllPlatformFeatures) {
  ASSERT_TRUE(Screen::Main().Open("Showcase"));
  auto load = world.LoadScene("showcase");
  Step(90);
  ASSERT_TRUE(load->done.Succeeded());
  EXPECT_GT(world.Find<ParticleSystem>()->particles.size(), 10u);

  Picture picture = Screen::Main().Read();
  auto colorsIn = [&](ivec2 corner, ivec2 size) {
    std::set<std::array<int, 3>> colors;
    for (int y = corner.y; y < corner.y + size.y; y += 2)
      for (int x = corner.x; x < corner.x + size.x; x += 2) {
        // Sixteen steps per channel merge close shades: 0.50 and 0.55 both become step 8 and count
        // as one color.
        glm::ivec3 steps = picture.At(x, y) * 16.0f;
        colors.insert({steps.r, steps.g, steps.b});
      }
    return colors.size();
  };
  struct {
    const char* what;
    ivec2 corner, size;
    // An evenly filled area yields one color, so the default of 4 needs real content. The mesh
    // sets its own minimum of 2.
    std::size_t colors = 4;
  } parts[] = {{"sprites", {20, 840}, {500, 90}},      {"tiles in a row", {20, 740}, {500, 70}},
               {"the mesh", {50, 610}, {100, 100}, 2}, {"text in the world", {200, 620}, {260, 80}},
               {"sparks", {60, 420}, {120, 150}},      {"the comet", {180, 420}, {300, 160}},
               {"scripts", {60, 60}, {400, 280}}};
  for (auto& part : parts) EXPECT_GE(colorsIn(part.corner, part.size), part.colors) << part.what;
  Screen::Main().Close();
}

}  // namespace
}  // namespace qv
