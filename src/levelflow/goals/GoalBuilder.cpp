/*
 * Turns stored goal descriptions into live goal components on a board. Build empties the board and
 * then lets each description call back the Visit overload for its own class, which adds the
 * matching component and copies the settings into it. The builder keeps a reference to the board
 * and no other state, so the board must outlive it.
 */
#include "levelflow/goals/GoalBuilder.h"

#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/content/Resources.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

// An empty name means that no picture was set, so it gives null without a lookup.
const Sprite* PictureNamed(const std::string& name) {
  return name.empty() ? nullptr : Resources::All().Find<Sprite>(name);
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
  // One score serves all three stars here and in the board's own tiers. With a scoreTier of 5000,
  // the tiers become 5000, 5000, 5000, so the target score of a QVMultipleWinCondition is 5000 at
  // either difficulty.
  made.targetScore1Stars = made.targetScore2Stars = made.targetScore3Stars = goal.scoreTier;
  board.tiers.fill(goal.scoreTier);
}

void GoalBuilder::Visit(const WinIlluminableSerializer& goal) {
  auto& made = board.AddGoal<WinIlluminablesOn>();
  made.hasToFillAll = goal.hasToFillAll;
  made.targetIlluminations = goal.targetIlluminations;
  made.thumbnail = PictureNamed(goal.thumbnail.name);
}

void GoalBuilder::Visit(const QVFindSymbolsSerializer& goal) {
  auto& made = board.AddGoal<WinFindSymbols>();
  // Replaces the name that AddGoal has taken from the class description.
  made.Object().name = "QVFindSymbolWinCondition";
  made.targetBrivosToFind = goal.quantity;
  made.goalThumbnail = PictureNamed(goal.spriteName);
}

void GoalBuilder::Visit(const QVDropWinSerializer& goal) {
  board.AddGoal<QVDropWinCondition>().destroyTiles = goal.destroyTiles;
}

void GoalBuilder::Visit(const QVBattleModeWinSerializer& goal) {
  auto& made = board.AddGoal<QVBattleModeWinCondition>();
  made.battlePiecesToOwn = goal.quantity;
  made.player01Key = goal.player01Key;
  made.player02Key = goal.player02Key;
  made.goalThumbnail = PictureNamed(goal.thumbnail.name);
}

}  // namespace qv
