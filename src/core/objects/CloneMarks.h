#pragma once

#include <string>
#include <string_view>

namespace qv {

// A name without what each copying of its object has added to it.
inline std::string WithoutCloneMarks(std::string name) {
  constexpr std::string_view MARK = "(Clone)";
  for (std::size_t place; (place = name.find(MARK)) != name.npos;) name.erase(place, MARK.size());
  return name;
}

}  // namespace qv
