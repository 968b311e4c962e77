#include "screens/level/goals/RemainingGoals.h"

#include <algorithm>

#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/goals/GoalFrame.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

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
  if (goalText && Match3Manager::Instance()->WinConditions()->CalculateObjectiveProgress() < 0.5f)
    goalText->Object().SetActive(false);

  const std::vector<Ref<GoalFrame>>& frames = hud->goals->Frames();
  const auto look =
      std::ranges::find(goalPrefabConfig, std::ssize(frames), &RemainGoalPrefabByGoalNumConfig::goalNum);
  if (look == goalPrefabConfig.end() || !look->goalPrefab || !goalsContent) return;
  for (const Ref<GoalFrame>& frame : frames) {
    if (frame != frames.front() && separatorPrefab)
      GetWorld().Instantiate(*separatorPrefab, goalsContent.Get());
    // More may have grown back than there was.
    const int left = std::min(frame->Remaining(), frame->Target());
    GetWorld()
        .Instantiate(*look->goalPrefab, goalsContent.Get())
        .Configure(frame->image->sprite, left, frame->Target(), true);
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
  for (const Group& each : goalsGroups) each.group->SetActive(false);
  goalScoreGroup->SetActive(false);
}

void FailedObjectiveUi::WhenStarted() {
  if (autoInit) InitComponent();
}

void FailedObjectiveUi::InitComponent() {
  const GameUiController* hud = GameUiController::Current();
  if (!hud || hud->CurrentWinConditions().empty()) return;
  if (const auto* score = dynamic_cast<const WinScore*>(hud->CurrentWinConditions().front().Get())) {
    goalScoreGroup->SetActive(true);
    goalScoreGroupCount->text = ScoreSystem::FormatScore(std::max(0, score->targetScore - score->bestScore));
    return;
  }
  const std::vector<Ref<GoalFrame>>& frames = hud->goals->Frames();
  if (frames.empty() || frames.size() > goalsGroups.size()) return;
  const Group& shown = goalsGroups[frames.size() - 1];
  shown.group->SetActive(true);
  for (std::size_t i = 0; i < frames.size(); ++i) {
    shown.images.at(i)->sprite = frames[i]->image->sprite;
    shown.counts.at(i)->text = ToText(frames[i]->Remaining());
  }
}

}  // namespace qv
