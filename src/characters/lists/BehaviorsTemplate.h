#pragma once

#include <string>
#include <vector>

namespace qv {

// A named set of kinds of action, from which whoever edits levels starts a new character.
struct BehaviorsTemplate {
  // Such as {"Jump": ["AnimationAction","MoveCharacterAction"]}; it is logged as well.
  std::string ToFormatedString() const;

  std::string name;
  std::vector<std::string> actions = {};
  bool isActionsGroup = false;
};

struct BehaviorsTemplateList {
  void Add(BehaviorsTemplate behavior) { behaviors.push_back(std::move(behavior)); }

  std::vector<BehaviorsTemplate> behaviors;
};

}  // namespace qv
