#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/flow/Match3Logic.h"
#include "engine/gravity/GravityStepsController.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/turns/Match3TurnDirector.h"
#include "support/Allocations.h"
#include "support/Limits.h"
#include "support/RecordingEngine.h"
#include "support/TextBoard.h"

using namespace qv;

namespace {

// A full board of this many rows and columns, with all that makes tiles fall and come in.
struct FallingBoard {
  World world;
  RecordingEngine engine;
  std::optional<TextBoard> board;

  explicit FallingBoard(int size) {
    auto& gravity = world.NewObject("Engine").Add<GravityStepsController>();
    gravity.InitComponent();
    gravity.Object().Add<Match3TurnDirector>().InitComponent();
    std::string picture;
    for (int row = 0; row < size; ++row) {
      for (int column = 0; column < size; ++column) picture += row ? "?  " : "?s ";
      picture += "\n";
    }
    TextBoard::Setup setup;
    setup.eachTileTemplate = [](SceneObject& tile) { tile.Add<TileGravityController>(); };
    setup.eachSpawner = [](SceneObject& piece) { piece.Add<TileSpawnerBehavior>(); };
    board.emplace(world, picture, setup);
    Match3Logic::OnShowBoard(0, 0);
    for (int i = 0; i < 10; ++i) world.Step();
  }

  // Takes the lowest row away whenever it stands, so that the whole board keeps falling.
  void KeepFalling() {
    const int lowest = board->Data().numRows - 1;
    for (int column = 0; column < board->Data().numColumns; ++column)
      if (AbstractTile* tile = board->Tile(lowest, column); tile && !tile->IsMoving()) tile->RemoveAtOnce();
  }
};

// Runs frames, and fails if one of them takes longer than this many milliseconds of the processor.
template <class Prepare>
void MeasureFrames(benchmark::State& state, World& world, double limit, Prepare prepare) {
  const std::clock_t start = std::clock();
  for (auto _ : state) {
    prepare();
    world.Step();
  }
  const double spent = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
  if (spent / static_cast<double>(state.iterations()) > limit) state.SkipWithError("a frame takes too long");
}

void RestingBoard(benchmark::State& state) {
  FallingBoard play(9);
  const long before = CountAllocations();
  MeasureFrames(state, play.world, 0.05, [] {});
  if (CountAllocations() != before) state.SkipWithError("a resting board asks for memory");
}
BENCHMARK(RestingBoard);

void CascadingBoard(benchmark::State& state) {
  FallingBoard play(static_cast<int>(state.range(0)));
  MeasureFrames(state, play.world, 0.3, [&play] { play.KeepFalling(); });
}
BENCHMARK(CascadingBoard)->Arg(9)->Arg(18);

// Four times the cells.
CostsAtMost growth(5, "CascadingBoard/18", "CascadingBoard/9");

}  // namespace
