#include <benchmark/benchmark.h>

#include "platform/object/World.h"
#include "support/Allocations.h"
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

// A frame in which nothing happens; it must not ask for memory.
void RestingBoard(benchmark::State& state) {
  PlayedLevel play(static_cast<int>(state.range(0)));
  const long before = CountAllocations();
  for (auto _ : state) play.world.Step();
  if (CountAllocations() != before) state.SkipWithError("a resting board asks for memory");
}
BENCHMARK(RestingBoard)->Arg(9)->Unit(benchmark::kMicrosecond);

// The frames of a cascade: half of the board goes at once, again and again.
void Cascade(benchmark::State& state) {
  const int side = static_cast<int>(state.range(0));
  PlayedLevel play(side);
  int frame = 0;
  for (auto _ : state) {
    if (frame++ % 30 == 0)
      for (int row = 0; row < side; row += 2)
        for (int column = 0; column < side; ++column)
          if (AbstractTile* tile = play.level.Board().Tile(row, column)) tile->Destroy();
    play.world.Step();
  }
}
BENCHMARK(Cascade)->Arg(6)->Arg(9)->Arg(18)->Unit(benchmark::kMicrosecond);

}  // namespace
