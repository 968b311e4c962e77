#pragma once

#include <string>
#include <string_view>

namespace qv {

// Returns the name in lower case. Only converts A to Z, so don't use it for text that is shown to the player.
inline std::string ToLower(std::string_view name) {
  std::string small(name);
  for (char& letter : small)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter + 'a' - 'A');
  return small;
}

}  // namespace qv
