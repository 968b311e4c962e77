#pragma once

#include <string>
#include <string_view>

namespace qv {

// A name with "a" to "z" in place of "A" to "Z". Not for texts that the player reads.
inline std::string SmallLetters(std::string_view name) {
  std::string small(name);
  for (char& letter : small)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter + 'a' - 'A');
  return small;
}

}  // namespace qv
