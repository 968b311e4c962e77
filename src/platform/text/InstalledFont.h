#pragma once

#include <string>

namespace qv {

// Where the system keeps the font file of this name; empty if it has none.
std::string InstalledFont(const std::string& fileName);

}  // namespace qv
