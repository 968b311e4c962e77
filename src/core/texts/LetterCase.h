#pragma once

#include <string>

namespace qv {

// A text in capitals, the same on every machine: Latin letters, the accented ones of western Europe, and
// Russian.
std::string ToUpper(std::string text);

}  // namespace qv
