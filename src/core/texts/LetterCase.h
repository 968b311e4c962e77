#pragma once

#include <string>

namespace qv {

// Converts a string to upper case, independently of the system's locale. Supports Latin letters, including
// the accented ones of western Europe, and Russian.
std::string ToUpper(std::string text);

}  // namespace qv
