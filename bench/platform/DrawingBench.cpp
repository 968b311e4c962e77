/*
 * Measures how long frames full of sprites take and how many draw calls they need. Each benchmark
 * builds its own Stage, fills it through Show and then times Frame alone. All stages share the
 * main screen, which none of them closes.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "platform/content/Resources.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/RegisterDrawing.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

using namespace qv;

namespace {

// A world on a screen of the default size, with a camera that shows a board of nine columns.
struct Stage {
  World world;
  Camera* camera;

  Stage() {
    RegisterDrawing();
    if (!Screen::Main().IsOpen()) Screen::Main().Open("Benchmark", {540, 960});
    camera = &world.NewObject("Camera").Add<Camera>();
    camera->Place().SetPosition({0, 0, -10});
    camera->orthographic = true;
    // Dividing by the aspect keeps the visible width at nine units: 540 by 960 gives 0.5625, so
    // the size is 8.
    camera->size = 4.5f / Screen::Main().Aspect();
  }

  SpriteRenderer& Show(const std::string& sprite, vec2 place, int order) {
    SpriteRenderer& shown = world.NewObject(sprite).Add<SpriteRenderer>();
    shown.sprite = Resources::All().Find<Sprite>(sprite);
    shown.order = order;
    shown.Place().SetPosition(vec3(place, 0));
    return shown;
  }

  // Draws a frame and waits until it has been rendered.
  void Frame() {
    world.Step();
    Screen::Main().Show();
    Screen::Main().WaitUntilDrawn();
  }
};

const char* const TILES[] = {"tiles/red", "tiles/blue", "tiles/green", "tiles/yellow", "tiles/violet"};

void DrawLevel(benchmark::State& state) {
  Stage stage;
  stage.Show("Game/BG_001", {0, -8}, 0).Place().SetLocalScale(vec3(9 / 5.4f));  // fills the screen
  for (int y = 0; y < 9; ++y)
    for (int x = 0; x < 8; ++x) {
      vec2 place(static_cast<float>(x) - 3.5f, static_cast<float>(y) - 4);
      stage.Show("board/cell_a", place, 1);
      // Neighbours differ by 2 along a row and by 3 along a column, modulo 5, so they never show
      // the same sprite: (0, 0) gives 0, (1, 0) gives 2 and (0, 1) gives 3.
      stage.Show(TILES[(x * 2 + y * 3) % 5], place, 2);
    }
  for (auto _ : state) stage.Frame();
  state.counters["calls"] = stage.world.Get<Drawing>().Counts().calls;
}
BENCHMARK(DrawLevel)->UseRealTime();

void DrawFiveThousandSprites(benchmark::State& state) {
  Stage stage;
  for (int i = 0; i < 5000; ++i) {
    // Fills 100 rows of 50 overlapping positions, with x from -4 to about 4.17 and y from -7 to
    // about 7.14, which all lie within the view.
    auto& sprite =
        stage.Show(TILES[i % 5], {static_cast<float>(i % 50) / 6 - 4, static_cast<float>(i / 50) / 7 - 7}, 0);
    sprite.Place().SetLocalScale(vec3(0.15f));
  }
  for (auto _ : state) stage.Frame();
  state.counters["calls"] = stage.world.Get<Drawing>().Counts().calls;
}
BENCHMARK(DrawFiveThousandSprites)->UseRealTime();

}  // namespace
