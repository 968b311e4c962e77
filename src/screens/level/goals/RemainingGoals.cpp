/*
 * Fills the popups' goal panels from the level's interface that is currently shown. GoalsLeftIn
 * collects a picture, the number left and the target for each goal, and both panels use that list.
 * One panel creates an item for each goal from a template, while the other fills slots that
 * already exist and treats a score goal separately. Both need the current interface and leave
 * their goals unfilled without it.
 */
#include "screens/level/goals/RemainingGoals.h"

#include <algorithm>

#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/goals/GoalFrame.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/level/goals/VersusGoalFrameUI.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

namespace {

struct GoalLeft {
  const Sprite* picture;
  int remaining, target;
};

// Returns the board's goals as the interface shows them, from left to right.
std::vector<GoalLeft> GoalsLeftIn(const GameUiController& hud) {
  std::vector<GoalLeft> all;
  // The frames' own numbers are used, so a popup agrees with what the player saw, even if the goal
  // itself is slightly ahead.
  for (const Ref<GoalFrame>& frame : hud.goals->Frames())
    all.push_back({frame->image->sprite, frame->Remaining(), frame->Target()});
  // Duel goals take their picture from the versus panel and come after all the frames. Their
  // number can't fall below 0.
  for (const Ref<AbstractWinCondition>& goal : hud.CurrentWinConditions())
    if (const auto* duel = dynamic_cast<const QVBattleModeWinCondition*>(goal.Get()))
      all.push_back({hud.goals->VersusUIPanel->tileIcon->sprite, std::max(0, duel->GetCurrentTilesToReach()),
                     duel->TilesToReachAtFirst()});
  return all;
}

}  // namespace

void RemainGoalPrefabByGoalNumConfig::Describe(ClassDescription& is) {
  is.Field("goalNum", &RemainGoalPrefabByGoalNumConfig::goalNum);
  is.Field("goalPrefab", &RemainGoalPrefabByGoalNumConfig::goalPrefab);
}

void RemainGoalUIConfigurator::Describe(ClassDescription& is) {
  is.Named("RemainGoalUIConfigurator");
  is.Field("goalPrefabConfig", &RemainGoalUIConfigurator::goalPrefabConfig);
  is.Field("separatorPrefab", &RemainGoalUIConfigurator::separatorPrefab);
  is.Field("goalsContent", &RemainGoalUIConfigurator::goalsContent);
  is.Field("goalText", &RemainGoalUIConfigurator::goalText);
}

void RemainGoalUIConfigurator::InitComponent() {
  const GameUiController* hud = GameUiController::Current();
  if (!hud || !hud->isReady) return;
  // Exactly half is enough to keep the text. It is only ever hidden here, so it must be active in
  // the template.
  if (goalText && Match3Manager::Instance()->WinConditions()->CalculateObjectiveProgress() < 0.5f)
    goalText->Object().SetActive(false);

  const std::vector<GoalLeft> goals = GoalsLeftIn(*hud);
  const auto look =
      std::ranges::find(goalPrefabConfig, std::ssize(goals), &RemainGoalPrefabByGoalNumConfig::goalNum);
  // The number of goals must match a configuration exactly. With three goals and templates for
  // only one and two, nothing is added.
  if (look == goalPrefabConfig.end() || !look->goalPrefab || !goalsContent) return;
  for (const GoalLeft& goal : goals) {
    // Comparing addresses finds the first goal, which gets no separator. This relies on `goal`
    // being a reference into the list, not a copy.
    if (&goal != &goals.front() && separatorPrefab)
      GetWorld().Instantiate(*separatorPrefab, goalsContent.Get());
    // More tiles may have grown back than there were at the start, so limit the number to the target.
    const int left = std::min(goal.remaining, goal.target);
    // With a target of 30 and 33 left, the limit gives "0/30" instead of "-3/30". Items are added
    // to whatever the content already holds, so a second call would repeat them.
    GetWorld()
        .Instantiate(*look->goalPrefab, goalsContent.Get())
        .Configure(goal.picture, left, goal.target, true);
  }
}

void FailedObjectiveUi::Group::Describe(ClassDescription& is) {
  is.Field("group", &Group::group);
  is.Field("counts", &Group::counts);
  is.Field("images", &Group::images);
}

void FailedObjectiveUi::Describe(ClassDescription& is) {
  is.Named("FailedObjectiveUi");
  is.Field("autoInit", &FailedObjectiveUi::autoInit);
  is.Field("goalsGroups", &FailedObjectiveUi::goalsGroups);
  is.Field("goalScoreGroup", &FailedObjectiveUi::goalScoreGroup);
  is.Field("goalScoreGroupCount", &FailedObjectiveUi::goalScoreGroupCount);
}

void FailedObjectiveUi::WhenCreated() {
  // Hides every group, so that InitComponent only has to activate the one it needs. It must
  // therefore run after this.
  for (const Group& each : goalsGroups) each.group->SetActive(false);
  goalScoreGroup->SetActive(false);
}

void FailedObjectiveUi::WhenStarted() {
  if (autoInit) InitComponent();
}

void FailedObjectiveUi::InitComponent() {
  const GameUiController* hud = GameUiController::Current();
  if (!hud || hud->CurrentWinConditions().empty()) return;
  // Only the first goal is checked for a score. The number comes from the best score: a target of
  // 5000 and a best of 3200 show 1800.
  if (const auto* score = dynamic_cast<const WinScore*>(hud->CurrentWinConditions().front().Get())) {
    goalScoreGroup->SetActive(true);
    goalScoreGroupCount->text = ScoreSystem::FormatScore(std::max(0, score->targetScore - score->bestScore));
    return;
  }
  const std::vector<GoalLeft> goals = GoalsLeftIn(*hud);
  // The check for an empty list also keeps the unsigned size() - 1 below from wrapping around.
  if (goals.empty() || goals.size() > goalsGroups.size()) return;
  const Group& shown = goalsGroups[goals.size() - 1];
  shown.group->SetActive(true);
  for (std::size_t i = 0; i < goals.size(); ++i) {
    // A group needs at least as many images and counts as it has goals, since at() throws
    // otherwise.
    shown.images.at(i)->sprite = goals[i].picture;
    shown.counts.at(i)->text = ToText(goals[i].remaining);
  }
}

}  // namespace qv
