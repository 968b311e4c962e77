/*
 * Gives the fields of the level's records their text names, and finds the goals of a hand-built
 * level in its object tree. The two search functions work independently, so a level can have one
 * kind of condition without the other.
 */
#include "levelflow/LevelRecords.h"

#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "platform/describe/Describe.h"
#include "platform/describe/EnumNames.h"

namespace qv {

void TravelToUISpeeds::Describe(ClassDescription& is) {
  is.Field("popOutAnimSpeed", &TravelToUISpeeds::popOutAnimSpeed);
  is.Field("travelToUiAnimSpeed", &TravelToUISpeeds::travelToUiAnimSpeed);
  is.Field("scaleAnimSpeed", &TravelToUISpeeds::scaleAnimSpeed);
}

void LevelStepCondition::Describe(ClassDescription& is) { is.Field("score", &LevelStepCondition::score); }

void LevelStep::Describe(ClassDescription& is) {
  // The text name and the member are separate: renaming the member in C++ leaves the described
  // name as it was.
  is.Field("positionReference", &LevelStep::positionReference);
  is.Field("levelStepCondition", &LevelStep::levelStepCondition);
  is.Field("minMatcheableRow", &LevelStep::minMatcheableRow);
  is.Field("maxMatcheableRow", &LevelStep::maxMatcheableRow);
  is.Field("minMatcheableCol", &LevelStep::minMatcheableCol);
  is.Field("maxMatcheableCol", &LevelStep::maxMatcheableCol);
}

const EnumNames& NamesOf(TargetGameScene) {
  // The names stand in the order of the enumerators, so a new scene has to take the same place in
  // both lists.
  static const EnumNames names{"Default", "Game", "GameSummer"};
  return names;
}

void LevelProperties::Describe(ClassDescription& is) {
  is.Named("LevelProperties");
  is.Field("winConditions", &LevelProperties::winConditions);
  is.Field("loseConditions", &LevelProperties::loseConditions);
  is.Field("targetGameScene", &LevelProperties::targetGameScene);
}

bool LevelProperties::TryWinConditionsSetup() {
  // The search result replaces the stored reference even if nothing is found, so a condition
  // assigned earlier is lost in that case.
  winConditions = Object().FindInTree<AbstractWinCondition>();
  return static_cast<bool>(winConditions);
}

bool LevelProperties::TryLoseConditionsSetup() {
  loseConditions = Object().FindInTree<AbstractLoseCondition>();
  return static_cast<bool>(loseConditions);
}

}  // namespace qv
