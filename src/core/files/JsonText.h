#pragma once

#include <stdexcept>
#include <string>

#include "platform/describe/Json.h"

namespace qv {

struct JsonDeserializationException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Writes values as the shops' servers expect them: on one line, with a blank behind each comma.
struct JsonGenerator {
  static std::string Generate(const Json& value);
};

// Reads the first value of a text; null for an empty one. Throws a JsonDeserializationException.
struct JsonParser {
  static Json Parse(const std::string& text);
};

}  // namespace qv
