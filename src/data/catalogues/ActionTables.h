#pragma once

#include <string>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

class Template;

// Tables in which designers list rules by class name. The code that uses a table creates one object of each
// class, in the same order.

struct SimpleAction {
  static void Describe(ClassDescription& is);

  std::string action;  // class name
};

// The shapes of matches that create power tiles.
struct AssetPossibleCombinations : Resource {
  static void Describe(ClassDescription& is);

  std::vector<SimpleAction> simpleActions;
};

// The types of matches to look for when the game searches the board for a possible move.
struct AssetPossibleMatchesFinder : Resource {
  static void Describe(ClassDescription& is);

  std::vector<SimpleAction> simpleActions;
};

// The effects of swapping two power tiles.
struct AssetTriggersCombined : Resource {
  struct KeyAndDestroyEffect {
    static void Describe(ClassDescription& is);

    std::string key;  // a note for designers; not used by the game
    const Template* destroyEffect = nullptr;
  };

  static void Describe(ClassDescription& is);

  std::vector<SimpleAction> simpleActions;
  // One effect for each entry of simpleActions, in the same order.
  std::vector<KeyAndDestroyEffect> destroyEffects;

 private:
  void Check(Reading& reading);
};

// Determines how characters choose their targets, depending on the goals of the level.
struct AssetActionForWinCondition : Resource {
  struct PairWinConditionAction {
    static void Describe(ClassDescription& is);

    std::string winCondition;
    std::string action;
  };

  static void Describe(ClassDescription& is);

  std::vector<PairWinConditionAction> pairs;

  // Returns the first row that applies to any of these goals, or null.
  const PairWinConditionAction* FindFor(const std::vector<std::string>& winConditions) const;
};

}  // namespace qv
