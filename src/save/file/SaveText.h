#pragma once

#include <optional>
#include <string>

#include "save/areas/Progression.h"

namespace qv::SaveGame {

// Parses a save. If it comes from the earlier release, converts it to the current layout. If the text is
// empty, truncated or invalid, logs the problem with the name of the source and returns nothing.
std::optional<QVSlot> ReadSave(const std::string& text, const std::string& source,
                               const LevelIndexSource& levels);

// Reads only the data that is needed to compare two saves: device, cloud id, date, progression and
// currencies.
std::optional<QVSlot> ReadSaveSummary(const std::string& text, const std::string& source);

}  // namespace qv::SaveGame
