#pragma once

#include <string>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

class Template;

// Small tables in which designers choose, by class name, which rules the game plays by. Their readers make
// the classes, in the order of the list.

struct SimpleAction {
  static void Describe(ClassDescription& is);

  std::string action;  // the name of a class
};

// Which shapes of matches bring which power tile.
struct AssetPossibleCombinations : Resource {
  static void Describe(ClassDescription& is);

  std::vector<SimpleAction> simpleActions;
};

// Which kinds of move are looked for when the game wants to know what the player could do.
struct AssetPossibleMatchesFinder : Resource {
  static void Describe(ClassDescription& is);

  std::vector<SimpleAction> simpleActions;
};

// What two power tiles do when they are swapped with each other.
struct AssetTriggersCombined : Resource {
  struct KeyAndDestroyEffect {
    static void Describe(ClassDescription& is);

    std::string key;  // for designers
    const Template* destroyEffect = nullptr;
  };

  static void Describe(ClassDescription& is);

  std::vector<SimpleAction> simpleActions;
  std::vector<KeyAndDestroyEffect> destroyEffects;  // the one at the same place belongs to an action

 private:
  void Check(Reading& reading);
};

// How a character picks its targets in a level with a certain goal.
struct AssetActionForWinCondition : Resource {
  struct PairWinConditionAction {
    static void Describe(ClassDescription& is);

    std::string winCondition;
    std::string action;
  };

  static void Describe(ClassDescription& is);

  std::vector<PairWinConditionAction> pairs;

  // The first row for one of these goals, or null.
  const PairWinConditionAction* FindFor(const std::vector<std::string>& winConditions) const;
};

}  // namespace qv
