/*
 * Times PossibleMatchesController on a board that is recolored once the engine has been
 * initialized, and fails if the search finds anything.
 */
#include <benchmark/benchmark.h>

#include "engine/RegisterEngine.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/object/World.h"
#include "support/Limits.h"
#include "support/TextLevel.h"

using namespace qv;

namespace {

// Measures the slowest search for moves: a full board without any possible move.
void SearchOfADeadBoard(benchmark::State& state) {
  RegisterEngine();
  World world;
  TextLevel::Setup setup;
  setup.eachEngine = [](SceneObject& engine) { engine.Add<PossibleMatchesController>(); };
  TextLevel level(world, {RandomBoard(9, 9)}, setup);
  while (!level.logic->IsMatch3EngineInitialized()) world.Step();
  // Equal colors in a row or column are at least 5 cells apart. A swap moves one tile into a line
  // and needs two equal ones there within 2 cells of each other, so none can make a match.
  for (AbstractTile* tile : level.Board().Data().GetAllTilesInBoard())
    tile->tileColor = (tile->Position().row * 2 + tile->Position().col) % 5 + 1;

  const PossibleMatchesController& moves = *level.root->matchesController;
  for (auto _ : state)
    if (moves.IsThereFirstPossibleMatch()) Fail(state, "the board has a possible move");
}
BENCHMARK(SearchOfADeadBoard)->Unit(benchmark::kMicrosecond);

}  // namespace
