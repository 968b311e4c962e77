#pragma once

#include <optional>
#include <string>

#include "save/areas/Progression.h"

namespace qv::SaveGame {

// The save that a text holds, upgraded if it has the older layout. Nothing if it is empty, cut off or of the
// wrong shape; the log then says what is wrong, under the name of its source.
std::optional<QVSlot> ReadSave(const std::string& text, const std::string& source,
                               const LevelIndexSource& levels);

// Only what two saves are compared by: device, cloud id, date, progression and currencies.
std::optional<QVSlot> ReadSaveSummary(const std::string& text, const std::string& source);

}  // namespace qv::SaveGame
