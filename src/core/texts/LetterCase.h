#pragma once

#include <string>

namespace qv {

// A text in capitals, or with its plain Latin letters small, the same on every machine. Capitals also know
// the accented letters of western Europe and the Russian ones.
std::string ToUpper(std::string text);
std::string ToLower(std::string text);

}  // namespace qv
