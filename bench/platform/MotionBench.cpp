/*
 * Compares the cost of 5000 running tweens with a plain loop that moves as many objects, and fails
 * if the tweens allocate memory or exceed their limit.
 */
#include <benchmark/benchmark.h>

#include "platform/animate/Tweens.h"
#include "platform/object/World.h"
#include "support/Allocations.h"
#include "support/Limits.h"

using namespace qv;

namespace {

constexpr int MOVERS = 5000;

void FrameWithTweens(benchmark::State& state) {
  World world;
  for (int i = 0; i < MOVERS; ++i) MoveLocalTo(world.NewObject("Tile"), {1, 2, 0}, 1).PingPong();
  // Takes the first frames out of the measurement, so that allocations made while the tweens start
  // do not count.
  for (int i = 0; i < 3; ++i) world.Step();
  long before = CountAllocations();
  for (auto _ : state) world.Step();
  if (CountAllocations() > before) Fail(state, "running tweens allocate memory");
}
BENCHMARK(FrameWithTweens);

// A baseline for FrameWithTweens: moves the same number of objects in a plain loop.
void LoopOfMoves(benchmark::State& state) {
  World world;
  std::vector<SceneObject*> objects;
  for (int i = 0; i < MOVERS; ++i) objects.push_back(&world.NewObject("Tile"));
  float time = 0;
  for (auto _ : state) {
    time += 1 / 60.0f;
    for (SceneObject* object : objects) object->Place().SetLocalPosition({time, 2 * time, 0});
  }
}
BENCHMARK(LoopOfMoves);

// Both names must match the registered benchmarks, otherwise the limit is ignored. If the loop
// takes 20 us, a frame with tweens may take up to 300 us.
CostsAtMost tweens(15, "FrameWithTweens", "LoopOfMoves");

}  // namespace
