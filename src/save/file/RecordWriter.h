#pragma once

#include <string>

#include "save/QVSlot.h"

namespace qv::SaveGame {

// The save as the file holds it: indented, behind a byte-order mark.
std::string IndentedText(const QVSlot& slot);
// The same on one line, for the cloud copy.
std::string CompactText(const QVSlot& slot);

// A moment in universal time, by a pattern of strftime.
std::string MomentText(UtcTime moment, const char* pattern);

}  // namespace qv::SaveGame
