#pragma once

#include <string>
#include <string_view>

namespace qv {

// Removes the "(Clone)" suffixes that an object's name gets each time the object is copied.
inline std::string WithoutCloneMarks(std::string name) {
  constexpr std::string_view MARK = "(Clone)";
  for (std::size_t place; (place = name.find(MARK)) != name.npos;) name.erase(place, MARK.size());
  return name;
}

}  // namespace qv
