/*
 * Builds the list of a board's goals from the level's data. ShowGoals looks up the board and
 * passes each goal to the configurator on the same object, which picks a template by the goal's id
 * and places a bundle in the list. The bundle then creates one item for each picture and number.
 * Data that can't be shown is skipped along the way, and repeated calls add to the list, because
 * nothing here clears it.
 */
#include "screens/level/goals/TargetGoalUI.h"

#include "core/collections/ListExtensions.h"
#include "data/BlackBoard.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"
#include "screens/level/goals/GoalUIItem.h"
#include "ui/localisation/Localize.h"

namespace qv {

// ---- One goal ----

void TargetGoalUIBundleItem::Describe(ClassDescription& is) {
  is.Named("TargetGoalUIBundleItem");
  is.Field("singleGoalPrefab", &TargetGoalUIBundleItem::singleGoalPrefab);
  is.Field("titleText", &TargetGoalUIBundleItem::titleText);
  is.Field("contentTransform", &TargetGoalUIBundleItem::contentTransform);
}

void TargetGoalUIBundleItem::Configure(const std::string& title, const std::vector<QuantitySprite>& items) {
  // A sequence has no title of its own. It keeps the template's, which says that the order matters.
  if (!title.empty()) Localize::Show(titleText, title);
  for (const QuantitySprite& item : items) AddGoalItem(singleGoalPrefab.Get(), item);
}

void TargetGoalUIBundleItem::AddGoalItem(const GoalUIItem* model, const QuantitySprite& item) {
  const Sprite* picture = FindPictureOf(item.sprite);
  // Checked before anything is created, so a skipped item leaves no empty place behind.
  if (!model || !picture || item.quantity.empty()) return;
  // Use the same number format for scores as everywhere else.
  const std::string text = item.sprite == SCORE_GOAL_PICTURE
                               ? ScoreSystem::FormatScore(std::atoi(item.quantity.c_str()))
                               : item.quantity;
  // The item is never marked as complete, because it only states what is required.
  GetWorld()
      .Instantiate(*model, contentTransform ? contentTransform.Get() : &Object())
      .Configure(picture, text, false);
}

// ---- The list ----

void TargetGoalUIConfig::Describe(ClassDescription& is) {
  is.Field("id", &TargetGoalUIConfig::id);
  is.Field("goalPrefab", &TargetGoalUIConfig::goalPrefab);
}

void TargetGoalUIConfigurator::Describe(ClassDescription& is) {
  is.Named("TargetGoalUIConfigurator");
  is.Field("goalsConfig", &TargetGoalUIConfigurator::goalsConfig);
  is.Field("separatorPrefab", &TargetGoalUIConfigurator::separatorPrefab);
  is.Field("contentTransform", &TargetGoalUIConfigurator::contentTransform);
  is.Field("goalLocalization", &TargetGoalUIConfigurator::goalLocalization);
}

const TargetGoalUIConfig* TargetGoalUIConfigurator::GetConfig(const std::string& configId) const {
  // An empty id never selects a template, even if a configuration was left without an id.
  return configId.empty() ? nullptr : FirstWith(goalsConfig, &TargetGoalUIConfig::id, configId);
}

void TargetGoalUIConfigurator::AddGoalType(const std::string& configId, const std::string& title,
                                           const std::vector<QuantitySprite>& items) {
  // A goal whose id has no configuration is left out, and the others still appear.
  if (const TargetGoalUIConfig* config = GetConfig(configId))
    AddGoalBundle(config->goalPrefab.Get(), title, items);
}

void TargetGoalUIConfigurator::AddGoalBundle(const TargetGoalUIBundleItem* model, const std::string& title,
                                             const std::vector<QuantitySprite>& items) {
  // This has to come before the separator, or a goal that can't be shown would leave one behind.
  if (!model || !contentTransform || items.empty()) return;
  // Only a list that already has a bundle gets a separator, so three goals have two separators and
  // none at either end.
  if (!goalsList.empty()) AddSeparator();
  // Stored before Configure, so the next goal sees that the list is no longer empty.
  goalsList.push_back(GetWorld().Instantiate(*model, contentTransform.Get()));
  goalsList.back()->Configure(title, items);
}

void TargetGoalUIConfigurator::AddSeparator() {
  if (separatorPrefab) GetWorld().Instantiate(*separatorPrefab, contentTransform.Get());
}

void TargetGoalUIConfigurator::SetGoalTranslation(bool) { Localize::Show(goalLocalization, "goals"); }

// ---- TargetGoalUIWrapper ----

void TargetGoalUIWrapper::Describe(ClassDescription& is) { is.Named("TargetGoalUIWrapper"); }

void TargetGoalUIWrapper::ShowGoals(int boardIndex) {
  auto* list = Object().Find<TargetGoalUIConfigurator>();
  const BlackBoard& chosen = *BlackBoard::Instance();
  const auto ofBoard = chosen.LevelGoals().find(boardIndex);
  // A board without an entry in the level's goals leaves the list unchanged, as does an object
  // without a configurator.
  if (!list || ofBoard == chosen.LevelGoals().end()) return;

  // This is the only board that shows fixed numbers instead of those in the level's data.
  const bool hasFixedNumbers = chosen.levelNumber == 27 && boardIndex == 0 && CurrentChapter() == "Vellumor";
  list->SetGoalTranslation(ofBoard->second.size() > 1);
  // Each goal is copied on purpose, so that the fixed numbers below don't change the level's own
  // data.
  for (GoalWinConditionData goal : ofBoard->second) {
    // The third item is index 2, so at least three are needed. The second keeps the number from
    // the data. The condition applies to each goal of the board separately.
    if (hasFixedNumbers && goal.goals.size() >= 3)
      goal.goals[0].quantity = "14", goal.goals[2].quantity = "9";
    list->AddGoalType(goal.id, goal.title, goal.goals);
  }
}

}  // namespace qv
