#pragma once

#include <string>
#include <vector>

namespace qv {

// A named list of action kinds that serves as a starting point for a new character.
struct BehaviorsTemplate {
  // Returns text such as {"Jump": ["AnimationAction","MoveCharacterAction"]}, and logs it.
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
