#pragma once

#include <string>
#include <vector>

#include "data/levels/GoalsSummary.h"
#include "platform/object/Component.h"

// The list of what a board asks for, as it is shown before play: templates/screens/goals/list.

namespace qv {

class GoalUIItem;
class Label;

// One goal of the list: what to do, over its pictures and their numbers.
class TargetGoalUIBundleItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const std::string& title, const std::vector<QuantitySprite>& items);
  // One without a picture or a number is left out.
  void AddGoalItem(const GoalUIItem* model, const QuantitySprite& item);

  Ref<GoalUIItem> singleGoalPrefab;
  Ref<Label> titleText;
  Ref<SceneObject> contentTransform;  // its own object unless told otherwise
};

// Which template shows the goals of this id.
struct TargetGoalUIConfig {
  static void Describe(ClassDescription& is);

  std::string id;
  Ref<TargetGoalUIBundleItem> goalPrefab;
};

// Puts the goals side by side, with a line between two.
class TargetGoalUIConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void AddGoalType(const std::string& configId, const std::string& title,
                   const std::vector<QuantitySprite>& items);
  void AddGoalBundle(const TargetGoalUIBundleItem* model, const std::string& title,
                     const std::vector<QuantitySprite>& items);
  void AddSeparator();
  void SetGoalTranslation(bool multipleGoals);
  const TargetGoalUIConfig* GetConfig(const std::string& configId) const;

  std::vector<TargetGoalUIConfig> goalsConfig;
  Ref<SceneObject> separatorPrefab;
  Ref<SceneObject> contentTransform;
  Ref<Label> goalLocalization;  // the heading

  std::vector<Ref<TargetGoalUIBundleItem>> goalsList;
};

// Fills the list beside it with the goals of the chosen level.
class TargetGoalUIWrapper : public Component {
 public:
  static constexpr const char* GOAL_TYPE_SINGLE = "single";
  static constexpr const char* GOAL_TYPE_MULTI = "multi";
  static void Describe(ClassDescription& is);

  // Adds those of this board.
  void ShowGoals(int boardIndex);
};

}  // namespace qv
