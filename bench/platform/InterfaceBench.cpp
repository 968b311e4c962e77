/*
 * Times steps of the world with the scene "pieces" loaded, first left alone and then with a label
 * whose text changes in every frame.
 */
#include <benchmark/benchmark.h>

#include "platform/content/SceneFile.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"
#include "platform/program/RegisterPlatform.h"
#include "support/Allocations.h"
#include "support/Limits.h"

using namespace qv;

namespace {

void Open(World& world) {
  RegisterPlatform();
  world.buildScene = BuildScene;
  world.LoadScene("pieces");
  // Lets the scene settle first, so that loading adds neither time nor allocations to the results.
  for (int i = 0; i < 5; ++i) world.Step();
}

void RestingInterface(benchmark::State& state) {
  World world;
  Open(world);
  long before = CountAllocations();
  for (auto _ : state) world.Step();
  // A single allocation in any of the iterations is enough to fail.
  if (CountAllocations() > before) Fail(state, "an idle interface allocates memory");
}
BENCHMARK(RestingInterface);

void TickingCounter(benchmark::State& state) {
  World world;
  Open(world);
  Label* label = world.Find<Label>();
  int score = 0;
  for (auto _ : state) {
    label->text = std::to_string(++score);
    world.Step();
  }
}
BENCHMARK(TickingCounter);

}  // namespace
