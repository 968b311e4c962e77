#include <benchmark/benchmark.h>

#include <cstdlib>

#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/draw/Drawing.h"
#include "platform/screen/Screen.h"
#include "startup/RegisterGame.h"
#include "support/LevelPlayer.h"

using namespace qv;

namespace {

// A large board that waits for a move, with its interface, in the layout that is measured.
void FrameOfLayout(benchmark::State& state, const std::string& chapter, const std::string& layout,
                   bool isDrawn) {
  constexpr int MOST_DRAW_CALLS = 40;
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  RegisterGame();
  if (!isDrawn)
    Screen::Main().Close();
  else if (!Screen::Main().IsOpen())
    Screen::Main().Open("Benchmark", {540, 960});
  World world;
  UnpackLevelLayouts(chapter);
  std::optional<Level> level = LevelDataController::GetCoreMemory(GameLevels::InPlay(), chapter, 5);
  level->layoutPrefab = layout;
  BlackBoard::Instance()->chapterName = chapter;
  BlackBoard::Instance()->SetLevel(level);
  LevelPlayer player(world);
  Drawing& drawing = world.Get<Drawing>();
  drawing.paints = false;
  player.WaitForTurn();
  for (Camera* camera : world.FindAll<Camera>()) camera->SetEnabled(true);
  drawing.paints = isDrawn;
  world.Step();
  for (auto _ : state) {
    world.Step();
    if (!isDrawn) continue;
    Screen::Main().Show();
    Screen::Main().WaitUntilDrawn();
  }
  state.counters["calls"] = drawing.Counts().calls;
  if (drawing.Counts().calls >= MOST_DRAW_CALLS) state.SkipWithError("too many draw calls");
}

[[maybe_unused]] const bool ARE_LISTED = [] {
  const std::pair<const char*, const char*> richest[] = {{"Drennos", "EmptyWorld"},
                                                         {"Drennos", "DrennosCanyon"},
                                                         {"Drennos", "DrennosFirstLight"},
                                                         {"Vellumor", "VellumorForest"},
                                                         {"Vellumor", "VellumorLake"}};
  for (const auto& [chapter, layout] : richest)
    for (const bool isDrawn : {false, true})
      benchmark::RegisterBenchmark(Format("{}/{}", isDrawn ? "Draw" : "Step", layout).c_str(), FrameOfLayout,
                                   chapter, layout, isDrawn)
          ->UseRealTime()
          ->MeasureProcessCPUTime()
          ->Unit(benchmark::kMillisecond);
  return true;
}();

}  // namespace
