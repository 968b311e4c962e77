#pragma once

#include <string>

namespace qv {

// Returns the path of the system's font file with this name, or an empty string if it isn't installed.
std::string InstalledFont(const std::string& fileName);

}  // namespace qv
