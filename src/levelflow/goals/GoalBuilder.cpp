#include "levelflow/goals/GoalBuilder.h"

#include <stdexcept>

#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/goals/WinScore.h"

namespace qv {

namespace {

[[noreturn]] void Refuse(const char* kind) {
  throw std::runtime_error(std::string("the game cannot make goals of this kind: ") + kind);
}

}  // namespace

void GoalBuilder::Build(const Objectives& objectives) {
  board.Clear();
  for (const auto& [name, goal] : objectives) goal->Accept(*this);
}

void GoalBuilder::Visit(const WinCollectSerializer& goal) {
  board.AddGoal<WinCollectTiles>().destroyTiles = goal.destroyTiles;
}

void GoalBuilder::Visit(const WinCollectSequentialSerializer& goal) {
  board.AddGoal<WinCollectTilesSequential>().destroyTiles = goal.destroyTiles;
}

void GoalBuilder::Visit(const WinDestroyTilesSerializer& goal) {
  auto& made = board.AddGoal<WinDestroyTiles>();
  made.destroyTiles = goal.destroyTiles;
  made.tilesWillFlyToUI = goal.tilesWillFlyToUI;
}

void GoalBuilder::Visit(const WinScoreSerializer& goal) {
  auto& made = board.AddGoal<QVWinScore>();
  made.targetScore1Stars = made.targetScore2Stars = made.targetScore3Stars = goal.scoreTier;
  board.tiers.fill(goal.scoreTier);
}

void GoalBuilder::Visit(const QVDropWinSerializer&) { Refuse("drop"); }
void GoalBuilder::Visit(const WinIlluminableSerializer&) { Refuse("illuminable"); }
void GoalBuilder::Visit(const QVFindSymbolsSerializer&) { Refuse("find symbols"); }
void GoalBuilder::Visit(const QVBattleModeWinSerializer&) { Refuse("versus"); }

}  // namespace qv
