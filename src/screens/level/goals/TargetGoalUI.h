#pragma once

#include <string>
#include <vector>

#include "data/levels/GoalsSummary.h"
#include "platform/object/Component.h"

// The list of a board's goals that is shown before play starts: templates/screens/goals/list.

namespace qv {

class GoalUIItem;
class Label;

// One goal in the list: a title above pictures with their numbers.
class TargetGoalUIBundleItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const std::string& title, const std::vector<QuantitySprite>& items);
  // Skips items without a picture or a number.
  void AddGoalItem(const GoalUIItem* model, const QuantitySprite& item);

  Ref<GoalUIItem> singleGoalPrefab;
  Ref<Label> titleText;
  Ref<SceneObject> contentTransform;  // defaults to this component's object
};

// The template that shows goals with this id.
struct TargetGoalUIConfig {
  static void Describe(ClassDescription& is);

  std::string id;
  Ref<TargetGoalUIBundleItem> goalPrefab;
};

// Lays out the goals side by side, with separators between them.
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
  Ref<Label> goalLocalization;  // the heading of the list

  std::vector<Ref<TargetGoalUIBundleItem>> goalsList;
};

// Fills the list on the same object with the goals of the selected level.
class TargetGoalUIWrapper : public Component {
 public:
  static constexpr const char* GOAL_TYPE_SINGLE = "single";
  static constexpr const char* GOAL_TYPE_MULTI = "multi";
  static void Describe(ClassDescription& is);

  // Adds the goals of this board.
  void ShowGoals(int boardIndex);
};

}  // namespace qv
