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
// The number of the game's own texts that were cut off from a table.
std::optional<std::size_t> CountMissingTexts(const std::string& text);
// What a table says of its own version; nothing in older publications.
std::string VersionOfTexts(const std::string& text);

// The version that a text holds.
std::optional<int> ReadVersion(std::string_view text);

}  // namespace qv
