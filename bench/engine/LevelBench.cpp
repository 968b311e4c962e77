#include <benchmark/benchmark.h>

#include "platform/object/World.h"
#include "support/Allocations.h"
#include "support/Limits.h"
#include "support/TextLevel.h"

using namespace qv;

namespace {

struct PlayedLevel {
  explicit PlayedLevel(int side) : level(world, {RandomBoard(side, side)}, {}) {
    while (!level.logic->IsMatch3EngineInitialized()) world.Step();
    level.Start();
    Settle();
  }

  void Settle() {
    do {
      world.Step();
    } while (!level.logic->IsBoardStable());
  }

  World world;
  TextLevel level;
};

// Runs frames, and fails the benchmark if their average CPU time exceeds the limit in milliseconds. Returns
// the number of memory allocations.
template <class Prepare>
long RunFrames(benchmark::State& state, World& world, double limit, Prepare prepare) {
  const long before = CountAllocations();
  const double start = ProcessorClock();
  for (auto _ : state) {
    prepare();
    world.Step();
  }
  const double spent = 1000.0 * (ProcessorClock() - start);
  const long allocations = CountAllocations() - before;
  // Google Benchmark starts with short runs to determine the number of iterations. They are too short to
  // compare with the limit.
  const bool isEnough = state.iterations() >= 100;
  if (isEnough && IsOver(spent, limit * static_cast<double>(state.iterations())))
    Fail(state, "a frame takes too long");
  return allocations;
}

// Measures a board on which nothing happens. Its frames must not allocate memory.
void RestingBoard(benchmark::State& state) {
  PlayedLevel play(static_cast<int>(state.range(0)));
  if (RunFrames(state, play.world, 0.05, [] {}) > 0) Fail(state, "an idle board allocates memory");
}
BENCHMARK(RestingBoard)->Arg(9)->Unit(benchmark::kMicrosecond);

// Measures a cascade by repeatedly destroying half of the tiles at once.
void Cascade(benchmark::State& state) {
  const int side = static_cast<int>(state.range(0));
  PlayedLevel play(side);
  int frame = 0;
  RunFrames(state, play.world, 0.3, [&] {
    if (frame++ % 30 != 0) return;
    for (int row = 0; row < side; row += 2)
      for (int column = 0; column < side; ++column)
        if (AbstractTile* tile = play.level.Board().Tile(row, column)) tile->Destroy();
  });
}
BENCHMARK(Cascade)->Arg(6)->Arg(9)->Arg(18)->Unit(benchmark::kMicrosecond);

// The larger board has four times as many cells, and should cost about four times as much.
CostsAtMost growth(5, "Cascade/18", "Cascade/9");

}  // namespace
