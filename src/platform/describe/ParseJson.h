#pragma once

#include <string_view>

#include "platform/describe/Json.h"

namespace qv {

class Reading;

// Parses JSON with // comments. If the text is invalid, reports that to `reading` and returns false. If a
// name occurs twice in an object, a strict reading fails, and a lenient one uses the last value.
//
// Always use this instead of the library's own parser. Texts come from servers and from failing disks, and
// extreme nesting or size would otherwise crash the game.
bool ParseJson(std::string_view text, Json& json, Reading& reading);

// Parses JSON without logging problems. Returns null if the text is invalid.
Json ParseJsonOrNull(std::string_view text);

}  // namespace qv
