#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdlib>

#include "core/log/Debug.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/draw/Drawing.h"
#include "platform/screen/Screen.h"
#include "scene/actors/ActorLoader.h"
#include "scene/layout/BaseLayout.h"
#include "startup/RegisterGame.h"
#include "support/LevelPlayer.h"
#include "support/Limits.h"

using namespace qv;

namespace {

constexpr int MAX_DRAW_CALLS = 40;
// Limits for the CPU time per frame. It is summed over all threads, because the software renderer uses
// several.
constexpr double MAX_MILLISECONDS = 0.5, MAX_MILLISECONDS_DRAWN = 40;

// Measure all layouts, because no single one is the most expensive in every respect.
constexpr const char* LAYOUTS[] = {
    "DrennosAmbush",     "DrennosCanyon",     "DrennosCrossing", "DrennosDuel",    "DrennosDunes",
    "DrennosFirstLight", "DrennosLaunch",     "DrennosNap",      "DrennosOasis",   "DrennosRace",
    "DrennosRuins",      "DrennosScrapyard",  "DrennosTrappers", "DrennosWorks",   "DrennosWormNight",
    "DrennosWormSupper", "VellumorAirBattle", "VellumorForest",  "VellumorGrotto", "VellumorInnyard",
    "VellumorLake",      "VellumorMooring",   "VellumorOmen",    "VellumorPress",  "VellumorRidge",
    "VellumorTaproom"};

// Selects the first level with this layout. Returns false if there is none.
bool ChooseLevelIn(const std::string& layout) {
  for (const auto& [chapter, levels] : LevelDataController::GetChapterList(GameLevels::Active()))
    for (const Level& level : levels.coreMemories) {
      if (level.layoutPrefab != layout) continue;
      BlackBoard::Instance()->chapterName = chapter;
      BlackBoard::Instance()->levelNumber = level.index + 1;
      BlackBoard::Instance()->SetLevel(std::nullopt);
      return UnpackLevelLayouts(chapter);
    }
  return false;
}

// Returns whether the layout and all its actors have been loaded. The game would also run without them, and
// the results would then be too good.
bool IsFullyLoaded(World& world, const std::string& layout) {
  const auto* standing = world.Find<BaseLayout>();
  return standing && standing->Object().name == layout &&
         std::ranges::all_of(world.FindAll<ActorLoader>(), &ActorLoader::Loaded);
}

// Measures the frames of a level while it waits for a move, including the UI and the layout behind the board.
void FrameOfLayout(benchmark::State& state, const std::string& layout, bool isDrawn) {
  Debug::enableDebug = false;
  RegisterGame();
  if (!isDrawn)
    Screen::Main().Close();
  else if (!Screen::Main().IsOpen())
    Screen::Main().Open("Benchmark", {540, 960});
  World world;
  if (!ChooseLevelIn(layout)) return state.SkipWithError("no level uses this layout");
  Drawing& drawing = world.Get<Drawing>();
  drawing.paints = false;
  LevelPlayer player(world);
  if (!player.WaitForTurn() || !IsFullyLoaded(world, layout))
    return state.SkipWithError("the scene has not been loaded completely");
  for (Camera* camera : world.FindAll<Camera>()) camera->SetEnabled(true);
  drawing.paints = isDrawn;
  player.Step();

  std::vector<double> frames;
  int calls = 0;
  for (auto _ : state) {
    const double begin = ProcessorClock();
    player.Step();
    if (isDrawn) {
      Screen::Main().Show();
      Screen::Main().WaitUntilDrawn();
    }
    frames.push_back(ProcessorClock() - begin);
    calls = std::max(calls, drawing.Counts().calls);
  }
  // Use the median, because some frames are slowed down by other processes.
  std::ranges::sort(frames);
  const double milliseconds = 1000 * frames[frames.size() / 2];
  if (calls >= MAX_DRAW_CALLS || IsOver(milliseconds, isDrawn ? MAX_MILLISECONDS_DRAWN : MAX_MILLISECONDS))
    Fail(state, Format("a frame costs {} ms and {} draw calls", milliseconds, calls));
}

[[maybe_unused]] const bool ARE_LISTED = [] {
  for (const std::string layout : LAYOUTS)
    for (const bool isDrawn : {false, true})
      benchmark::RegisterBenchmark(Format("{}/{}", isDrawn ? "Draw" : "Step", layout).c_str(), FrameOfLayout,
                                   layout, isDrawn)
          ->Iterations(isDrawn ? 120 : 600)
          ->Repetitions(1)
          ->UseRealTime()
          ->Unit(benchmark::kMillisecond);
  return true;
}();

}  // namespace
