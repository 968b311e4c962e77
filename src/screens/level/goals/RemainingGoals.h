#pragma once

#include <vector>

#include "platform/object/Component.h"

// How far the player has come with the board's goals, on the popups of a level that is not won. Both panels
// show what the frames above the board show.

namespace qv {

class GoalUIItem;
class Image;
class Label;

// What one goal looks like where there are so many.
struct RemainGoalPrefabByGoalNumConfig {
  static void Describe(ClassDescription& is);

  int goalNum = 0;
  Ref<GoalUIItem> goalPrefab;
};

// How much of each goal is done, "12/30".
class RemainGoalUIConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();

  std::vector<RemainGoalPrefabByGoalNumConfig> goalPrefabConfig;
  Ref<SceneObject> separatorPrefab;
  Ref<SceneObject> goalsContent;
  Ref<Label> goalText;  // a word of comfort, for whoever has come half of the way
};

// How much of each goal is missing, in places that are laid out beforehand.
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
  std::vector<Group> goalsGroups;  // for one goal, for two, and so on
  Ref<SceneObject> goalScoreGroup;
  Ref<Label> goalScoreGroupCount;
};

}  // namespace qv
