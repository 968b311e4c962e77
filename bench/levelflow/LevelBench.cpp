#include <benchmark/benchmark.h>

#include <ctime>
#include <limits>

#include "board/goals/AbstractLoseCondition.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/loading/LevelLayouts.h"
#include "startup/RegisterGame.h"
#include "support/LevelPlayer.h"
#include "support/Limits.h"

using namespace qv;

namespace {

// A whole level of 30 moves, from its loading to its end, without drawing. The game must be able to play it
// at least 200 times as fast as a player sees it.
void WholeLevel(benchmark::State& state) {
  RegisterGame();
  World world;
  UnpackLevelLayouts("Drennos");
  BlackBoard::Instance()->chapterName = "Drennos";
  BlackBoard::Instance()->levelNumber = 6;
  double played = 0;
  const std::clock_t begin = std::clock();
  for (auto _ : state) {
    const double start = world.clock.gameTime;
    LevelPlayer player(world);
    player.WaitForTurn();
    Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(30);
    auto& goal =
        dynamic_cast<WinScore&>(*Match3Manager::Instance()->WinConditions()->GetWinConditions().at(0));
    goal.targetScore = std::numeric_limits<int>::max();
    player.PlayToTheEnd();
    if (player.movesMade < 30) Fail(state, "the level ended early");
    played += world.clock.gameTime - start;
  }
  const double pace = played * CLOCKS_PER_SEC / static_cast<double>(std::clock() - begin);
  if (pace < 200) Fail(state, Format("only {} times as fast as it is played", pace));
}
BENCHMARK(WholeLevel)->Unit(benchmark::kMillisecond);

}  // namespace
