#pragma once

#include <string>

#include "save/QVSlot.h"

namespace qv::SaveGame {

// Returns the save as written to the file: indented, with a byte order mark.
std::string IndentedText(const QVSlot& slot);
// Returns the save on a single line, for the cloud copy.
std::string CompactText(const QVSlot& slot);

// Formats a time in UTC with a strftime pattern.
std::string FormatTime(UtcTime moment, const char* pattern);

}  // namespace qv::SaveGame
