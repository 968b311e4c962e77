#pragma once

#include <string_view>

#include "platform/describe/Json.h"

namespace qv {

class Reading;

// Parses a text, in which // comments are allowed. False if it is damaged; the reading then knows where.
bool ParseJson(std::string_view text, Json& json, Reading& reading);

}  // namespace qv
