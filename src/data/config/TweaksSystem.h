#pragma once

#include <map>
#include <string>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// A table of named numbers and strings, such as "Level10Moves". It currently has no effect: the game only
// looks up values for level 0, and the table contains none.
class TweaksSystem : public Resource {
 public:
  static void Describe(ClassDescription& is);

  // Returns the built-in table.
  static const TweaksSystem& Instance();

  // Returns the value with this name, or the default if there is none.
  int IntValue(const std::string& name, int otherwise) const;

  std::map<std::string, int> intValues;
  std::map<std::string, float> floatValues;
  std::map<std::string, std::string> stringValues;
};

}  // namespace qv
