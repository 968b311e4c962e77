#pragma once

#include <optional>
#include <string>

#include "data/config/DataConf.h"
#include "platform/describe/Json.h"

namespace qv {

// These functions parse content from the server or from the player's data folder. If it is not sufficient to
// play the game, they log an error and return nothing. This prevents a valid but nearly empty file from
// replacing content that works.

std::optional<DataConf> ReadWholeConfiguration(const std::string& text, const std::string& source);
std::optional<Json> ReadWholeIndex(const std::string& text, const std::string& source);
// Returns the number of built-in texts that are missing in a table, or nothing if the table is invalid or
// truncated. Returns 0 for published tables, since texts were removed from them on purpose.
std::optional<std::size_t> CountMissingTexts(const std::string& text);
// Returns the version stored in a table, or an empty string if there is none.
std::string VersionOfTexts(const std::string& text);

// Parses a version number. Returns nothing if the text is invalid.
std::optional<int> ReadVersion(std::string_view text);

}  // namespace qv
