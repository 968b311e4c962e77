#pragma once

#include <optional>
#include <string>

#include "platform/describe/Json.h"

namespace qv {

class Files;

// Reads one of the player's JSON files that the game changes and writes again, such as the receipts. Returns
// `missing`, for example an empty object, if there is no file yet. A damaged file is renamed and counts as
// missing.
//
// If the file exists but can't be read at the moment, this logs the reason and returns nothing. The file may
// be intact, so callers must neither treat it as missing nor replace it.
std::optional<Json> ReadKeptRecord(const Files& files, const std::string& name, const Json& missing);

}  // namespace qv
