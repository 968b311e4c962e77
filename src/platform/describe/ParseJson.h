#pragma once

#include <string_view>

#include "platform/describe/Json.h"

namespace qv {

class Reading;

// Parses a text, in which // comments are allowed. False if it is damaged; the reading then knows where. In
// our own content a name that stands twice is a mistake, elsewhere the last one counts.
// Nobody else calls the library's parser: texts come from servers and from disks that fail, and one that is
// nested without end, or larger than any real one, would take the game down with it.
bool ParseJson(std::string_view text, Json& json, Reading& reading);

// The same without a word in the log: null if the text is damaged.
Json ParseJsonOrNull(std::string_view text);

}  // namespace qv
