#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"

namespace qv {

// Something that the player is given: so many of an item.
struct Reward {
  std::string name;
  int quantity = 0;
  std::string family;
  std::string chapterName;
};

// A reward as the levels index writes it, where whatever is left out means one gem.
struct LevelReward : Reward {
  LevelReward() : Reward{"Gems", 1, "Currency", ""} {}
  LevelReward(std::string name, int quantity) : Reward{std::move(name), quantity, "Currency", ""} {}
  static void Describe(ClassDescription& is);
};

}  // namespace qv
