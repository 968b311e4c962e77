#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractLoseCondition;
class AbstractWinCondition;
class EnumNames;

// How the copy of a tile flies to its counter.
struct TravelToUISpeeds {
  static void Describe(ClassDescription& is);

  float popOutAnimSpeed = 2;
  float travelToUiAnimSpeed = 10;
  float scaleAnimSpeed = 1.25f;
};

// What it takes to reach a step of a board that is larger than the screen.
struct LevelStepCondition {
  static void Describe(ClassDescription& is);

  int score = 0;
};

// One step of such a board: where it is looked at, and in which rows and columns tiles match meanwhile.
struct LevelStep {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> positionReference;
  LevelStepCondition levelStepCondition;
  int minMatcheableRow = 0, maxMatcheableRow = 0;
  int minMatcheableCol = 0, maxMatcheableCol = 0;
};

enum class TargetGameScene { Default, Game, GameSummer };
const EnumNames& NamesOf(TargetGameScene);

// Holds how a level that was put together by hand is won and lost.
class LevelProperties : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractWinCondition> winConditions;
  Ref<AbstractLoseCondition> loseConditions;
  TargetGameScene targetGameScene = TargetGameScene::Default;

  // Each takes the first one that stands below; false if there is none.
  bool TryWinConditionsSetup();
  bool TryLoseConditionsSetup();
};

}  // namespace qv
