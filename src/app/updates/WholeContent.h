#pragma once

#include <optional>
#include <string>

#include "data/config/DataConf.h"
#include "platform/describe/Json.h"

namespace qv {

// Readers for what comes from the server or has lain in the player's folder. They give nothing, with a line
// in the log, unless the game can be played on it: valid JSON that says next to nothing must not replace
// something that works.

std::optional<DataConf> ReadWholeConfiguration(const std::string& text, const std::string& source);
std::optional<Json> ReadWholeIndex(const std::string& text, const std::string& source);
bool IsWholeTranslation(const std::string& text);

}  // namespace qv
