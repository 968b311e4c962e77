#include <benchmark/benchmark.h>

#include <limits>

#include "board/goals/AbstractLoseCondition.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/loading/LevelLayouts.h"
#include "startup/RegisterGame.h"
#include "support/LevelPlayer.h"
#include "support/Limits.h"

using namespace qv;

namespace {

// Measures the CPU time per second of game time, for a complete level of 30 moves from loading to its end,
// without rendering. The game must run at least 200 times faster than real time.
void WholeLevel(benchmark::State& state) {
  RegisterGame();
  World world;
  UnpackLevelLayouts("Drennos");
  BlackBoard::Instance()->chapterName = "Drennos";
  BlackBoard::Instance()->levelNumber = 6;
  KeepWithin(state, 1.0 / 200, ProcessorClock, [&] {
    const double begin = ProcessorClock();
    const double start = world.clock.gameTime;
    LevelPlayer player(world);
    player.WaitForTurn();
    Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(30);
    auto& goal =
        dynamic_cast<WinScore&>(*Match3Manager::Instance()->WinConditions()->GetWinConditions().at(0));
    goal.targetScore = std::numeric_limits<int>::max();
    player.PlayToTheEnd();
    if (player.movesMade < 30) Fail(state, "the level ended early");
    return (ProcessorClock() - begin) / (world.clock.gameTime - start);
  });
}
BENCHMARK(WholeLevel)->Iterations(1)->Repetitions(1)->UseManualTime();

}  // namespace
