#include <benchmark/benchmark.h>

#include <ctime>

#include "RegisterGame.h"
#include "core/LevelHolds.h"
#include "platform/object/World.h"
#include "support/PowerTiles.h"

using namespace qv;

namespace {

// A full board of power tiles that all go off at once: the longest frame of it, in milliseconds of the
// processor, without drawing.
void EverythingAtOnce(benchmark::State& state) {
  RegisterGame();
  const std::string words[]{"B", "H", "V"};
  double longest = 0, all = 0;
  int frames = 0;
  for (auto _ : state) {
    World world;
    std::string picture;
    for (int i = 0; i < 81; ++i) {
      if (i && i % 9 == 0) picture += "/ ";
      picture += words[static_cast<std::size_t>(i % 3)] + std::to_string((i / 9 * 2 + i % 9) % 5 + 1) + " ";
    }
    TextLevel level(world, {picture}, WithPowerTiles());
    while (!level.logic->IsMatch3EngineInitialized()) world.Step();
    level.Start();
    for (int i = 0; i < 60; ++i) world.Step();
    for (AbstractTile* tile : level.Board().Data().GetAllTilesInBoard()) tile->Destroy();
    do {
      const std::clock_t start = std::clock();
      world.Step();
      const double spent = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
      longest = std::max(longest, spent);
      all += spent;
      ++frames;
    } while (LevelHolds::unstableBoard.IsHeld());
  }
  state.counters["longest"] = longest;
  state.counters["usual"] = all / frames;
  if (all / frames > 4) state.SkipWithError("a frame takes too long");
}
BENCHMARK(EverythingAtOnce)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
