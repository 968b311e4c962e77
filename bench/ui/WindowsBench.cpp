#include <benchmark/benchmark.h>

#include "platform/screen/Screen.h"
#include "startup/RegisterGame.h"
#include "support/Allocations.h"
#include "support/Limits.h"
#include "ui/manager/ScreenEffect.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

void Settle(World& world) {
  do world.Step();
  while (!WindowManager::Instance()->IsReady());
}

void OpenDialog(World& world) {
  WindowManager::Instance()->NavigateTo(WindowId::DialogPopup,
                                        WindowViewConfiguration::In(WindowContext::Dialog_QuitApp));
  Settle(world);
}

// Opens a popup, waits for the end of its animation, and closes it again.
void OpeningAPopup(benchmark::State& state) {
  RegisterGame();
  World world;
  WindowManager::Instance()->Init(WindowId::Empty);
  const double start = ProcessorClock();
  for (auto _ : state) {
    OpenDialog(world);
    WindowManager::Instance()->Back();
    Settle(world);
  }
  const double seconds = (ProcessorClock() - start) / static_cast<double>(state.iterations());
  if (IsOver(seconds, 0.002)) Fail(state, "it takes more than 2 ms");
}
BENCHMARK(OpeningAPopup)->Iterations(500)->Unit(benchmark::kMillisecond);

// Measures how long it takes to copy and blur the screen for a window's background. The screen shows the
// splash screen, with real rendering.
void TakingABackground(benchmark::State& state) {
  if (!Screen::Main().Open("Benchmark")) return state.SkipWithError("could not open a window");
  RegisterGame();
  {
    World world;
    WindowManager::Instance()->Init(WindowId::Splash);
    Settle(world);
    for (auto _ : state) {
      const auto background = TakeScreenToTexture("templates/windows/base/blur", 1);
      Screen::Main().WaitUntilDrawn();
    }
  }
  Screen::Main().Close();
}
BENCHMARK(TakingABackground)->Iterations(30)->Unit(benchmark::kMillisecond);

void RestingPopup(benchmark::State& state) {
  RegisterGame();
  World world;
  WindowManager::Instance()->Init(WindowId::Empty, {0, 10000, 0});
  OpenDialog(world);
  for (int i = 0; i < 5; ++i) world.Step();
  const long before = CountAllocations();
  for (auto _ : state) world.Step();
  if (CountAllocations() > before) Fail(state, "an idle window allocates memory");
}
BENCHMARK(RestingPopup);

}  // namespace

}  // namespace qv
