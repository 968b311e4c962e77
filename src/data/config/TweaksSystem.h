#pragma once

#include <map>
#include <string>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// Numbers and texts by name, such as "Level10Moves", from before levels and the configuration said such
// things themselves. Moves and star scores are still looked up, under a number that no level of today has.
class TweaksSystem : public Resource {
 public:
  static void Describe(ClassDescription& is);

  // The table that comes with the game.
  static const TweaksSystem& Instance();

  // The value of this name, or the other one if there is none.
  int IntValue(const std::string& name, int otherwise) const;

  std::map<std::string, int> intValues;
  std::map<std::string, float> floatValues;
  std::map<std::string, std::string> stringValues;
};

}  // namespace qv
