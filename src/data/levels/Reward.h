#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"

namespace qv {

// A quantity of an item that is given to the player.
struct Reward {
  std::string name;
  int quantity = 0;
  std::string family;
  std::string chapterName;
};

// A reward in the levels index. The default is one gem.
struct LevelReward : Reward {
  LevelReward() : Reward{"Gems", 1, "Currency", ""} {}
  LevelReward(std::string name, int quantity) : Reward{std::move(name), quantity, "Currency", ""} {}
  static void Describe(ClassDescription& is);
};

}  // namespace qv
