#include <benchmark/benchmark.h>

#include "RegisterGame.h"
#include "board/goals/AbstractLoseCondition.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/loading/LevelLayouts.h"
#include "support/LevelPlayer.h"

using namespace qv;

namespace {

// A whole level of 30 moves, from its loading to its end, without drawing. The game must be able to play it
// at least 200 times as fast as a player sees it.
void WholeLevel(benchmark::State& state) {
  RegisterGame();
  World world;
  UnpackLevelLayouts("Drennos");
  BlackBoard::Instance()->chapterName = "Drennos";
  BlackBoard::Instance()->levelNumber = 3;
  double played = 0;
  const auto begin = std::chrono::steady_clock::now();
  for (auto _ : state) {
    const double start = world.clock.gameTime;
    LevelPlayer player(world);
    player.WaitForTurn();
    Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(30);
    auto& goal =
        dynamic_cast<WinScore&>(*Match3Manager::Instance()->WinConditions()->GetWinConditions().at(0));
    goal.targetScore = std::numeric_limits<int>::max();
    player.PlayToTheEnd();
    if (player.movesMade < 30) return state.SkipWithError("the level ended early");
    played += world.clock.gameTime - start;
  }
  const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - begin;
  state.counters["pace"] = played / taken.count();
  if (played < 200 * taken.count())
    state.SkipWithError(
        ("only " + std::to_string(played / taken.count()) + " times as fast as it plays").c_str());
}
BENCHMARK(WholeLevel)->Unit(benchmark::kMillisecond);

}  // namespace
