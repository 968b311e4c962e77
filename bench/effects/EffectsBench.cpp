/*
 * Finds the slowest single frame while a 9 by 9 board full of power tiles is blown up. The board
 * is drawn as text, loaded as a level and run for 60 frames before the clock starts. Frames are
 * then timed one by one until the board's hold is released.
 */
#include <benchmark/benchmark.h>

#include "core/LevelHolds.h"
#include "platform/object/World.h"
#include "startup/RegisterGame.h"
#include "support/Limits.h"
#include "support/PowerTiles.h"

using namespace qv;

namespace {

std::string FullOfPowerTiles() {
  const std::string words[]{"B", "H", "V"};
  std::string picture = StablePicture(9, 9);
  for (BoardCoord place; place.row < 9; ++place.row)
    for (place.col = 0; place.col < 9; ++place.col) {
      const int i = place.row * 9 + place.col;
      // Neighbors differ by 1 in a row and by 2 in a column, modulo 5, so equal colors never touch
      // along either. Row 1, column 3 gives i = 12 and color (2 + 3) % 5 + 1 = 1, hence "B1".
      const int color = (place.row * 2 + place.col) % 5 + 1;
      picture = With(picture, {{place, words[static_cast<std::size_t>(i % 3)] + std::to_string(color)}});
    }
  return picture;
}

// Destroys a board full of power tiles at once. No frame may take more than 4 ms of CPU time. Rendering is
// not included.
void EverythingAtOnce(benchmark::State& state) {
  RegisterGame();
  KeepWithin(state, 0.004, ProcessorClock, [] {
    double longest = 0;
    World world;
    TextLevel level(world, {FullOfPowerTiles()}, WithPowerTiles());
    while (!level.logic->IsMatch3EngineInitialized()) world.Step();
    level.Start();
    for (int i = 0; i < 60; ++i) world.Step();
    // The clock starts before the tiles are destroyed, so the first measured frame includes the
    // cost of all Destroy calls.
    double start = ProcessorClock();
    for (AbstractTile* tile : level.Board().Data().GetAllTilesInBoard()) tile->Destroy();
    do {
      world.Step();
      const double end = ProcessorClock();
      longest = std::max(longest, end - start);
      start = end;
    } while (LevelHolds::unstableBoard.IsHeld());
    return longest;
  });
}
BENCHMARK(EverythingAtOnce)->Iterations(1)->Repetitions(1)->UseManualTime();

}  // namespace
