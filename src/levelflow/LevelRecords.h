#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractLoseCondition;
class AbstractWinCondition;
class EnumNames;

// Speeds of the animation in which a copy of a tile flies to a counter.
struct TravelToUISpeeds {
  static void Describe(ClassDescription& is);

  float popOutAnimSpeed = 2;
  float travelToUiAnimSpeed = 10;
  float scaleAnimSpeed = 1.25f;
};

// The condition under which a LevelStep begins: the player has reached this score.
struct LevelStepCondition {
  static void Describe(ClassDescription& is);

  int score = 0;
};

// One step of a board that is larger than the screen: the position of the view, and the rows and columns in
// which tiles match during this step.
struct LevelStep {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> positionReference;
  LevelStepCondition levelStepCondition;
  int minMatcheableRow = 0, maxMatcheableRow = 0;
  int minMatcheableCol = 0, maxMatcheableCol = 0;
};

enum class TargetGameScene { Default, Game, GameSummer };
const EnumNames& NamesOf(TargetGameScene);

// Holds the win and lose conditions of a level that was built by hand.
class LevelProperties : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractWinCondition> winConditions;
  Ref<AbstractLoseCondition> loseConditions;
  TargetGameScene targetGameScene = TargetGameScene::Default;

  // Both functions store the first condition that they find in this object's tree. They return false if there
  // is none.
  bool TryWinConditionsSetup();
  bool TryLoseConditionsSetup();
};

}  // namespace qv
