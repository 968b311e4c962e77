#include <benchmark/benchmark.h>

#include "app/QVManager.h"
#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "platform/draw/Drawing.h"
#include "platform/screen/Screen.h"
#include "startup/RegisterGame.h"
#include "support/FreshHome.h"
#include "support/Limits.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// The first start of the game, with a window, an empty player folder and nothing loaded yet.
class FirstStart {
 public:
  FirstStart() {
    Screen::Main().Open("Benchmark");
    RegisterGame();
    world.emplace().Get<Drawing>();
    world->LoadScene(GameNames::PERMISSIONS_SCENE);
  }

  // Returns the duration of the frame in seconds.
  double Frame() {
    const double start = WallClock();
    world->Step();
    Screen::Main().WaitUntilDrawn();
    return WallClock() - start;
  }

  void GoHome(bool draws) {
    world->Get<Drawing>().paints = draws;
    while (!WindowManager::Current() || !WindowManager::Current()->IsOpen(WindowId::HomeMain)) Frame();
  }

  double LongestFrameTo(const char* scene) {
    LoadingScreen::Instance()->LoadScene(scene);
    double longest = 0;
    while (LoadingScreen::isInstanced()) longest = std::max(longest, Frame());
    return longest;
  }

  FreshHome home;
  std::optional<World> world;
};

void FirstPicture(benchmark::State& state) {
  KeepWithin(state, 0.5, WallClock, [] {
    const double start = WallClock();
    FirstStart game;
    while (game.world->ActiveScene().name != GameNames::SPLASH_SCENE) game.Frame();
    game.Frame();
    return WallClock() - start;
  });
}
BENCHMARK(FirstPicture)->Iterations(1)->Repetitions(1)->UseManualTime();

// Measures from the open window to the first frame of the home screen. Rendering the splash screens is not
// included, because the player has to wait for them anyway.
void StartingUp(benchmark::State& state) {
  KeepWithin(state, 0.3, ProcessorClock, [] {
    FirstStart game;
    const double start = ProcessorClock();
    game.GoHome(false);
    game.world->Get<Drawing>().paints = true;
    game.Frame();
    return ProcessorClock() - start;
  });
}
BENCHMARK(StartingUp)->Iterations(1)->Repetitions(1)->UseManualTime();

// Measures the longest frame while a scene is loaded for the first time.
void LongestLoadingFrame(benchmark::State& state, const char* scene) {
  KeepWithin(state, 0.05, WallClock, [scene] {
    FirstStart game;
    game.GoHome(true);
    // Simulates the time that the player needs to press Play.
    for (const double end = WallClock() + 1; WallClock() < end;) game.Frame();
    BlackBoard::Instance()->chapterName = GameNames::DRENNOS_MAP;
    BlackBoard::Instance()->levelNumber = 3;
    return game.LongestFrameTo(scene);
  });
}
BENCHMARK_CAPTURE(LongestLoadingFrame, Hub, GameNames::BRIVOBAY_SCENE)
    ->Iterations(1)
    ->Repetitions(1)
    ->UseManualTime();
BENCHMARK_CAPTURE(LongestLoadingFrame, Level, GameNames::GAME_SCENE)
    ->Iterations(1)
    ->Repetitions(1)
    ->UseManualTime();

}  // namespace

}  // namespace qv
