#pragma once

#include <vector>

#include "platform/object/Component.h"

// Panels for the popups that open when a level isn't won. They show the player's progress towards the board's
// goals, with the same numbers as the frames above the board.

namespace qv {

class GoalUIItem;
class Image;
class Label;

// The template for each goal if there are `goalNum` goals.
struct RemainGoalPrefabByGoalNumConfig {
  static void Describe(ClassDescription& is);

  int goalNum = 0;
  Ref<GoalUIItem> goalPrefab;
};

// Shows how much of each goal is complete, e.g. "12/30".
class RemainGoalUIConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();

  std::vector<RemainGoalPrefabByGoalNumConfig> goalPrefabConfig;
  Ref<SceneObject> separatorPrefab;
  Ref<SceneObject> goalsContent;
  Ref<Label> goalText;  // encouragement, only shown if at least half of the objective is complete
};

// Shows how much of each goal is missing, using predefined slots.
class FailedObjectiveUi : public Component {
 public:
  struct Group {
    static void Describe(ClassDescription& is);

    Ref<SceneObject> group;
    std::vector<Ref<Label>> counts;
    std::vector<Ref<Image>> images;
  };

  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override;
  void InitComponent();

  bool autoInit = false;
  std::vector<Group> goalsGroups;  // the first is for one goal, the second for two, and so on
  Ref<SceneObject> goalScoreGroup;
  Ref<Label> goalScoreGroupCount;
};

}  // namespace qv
