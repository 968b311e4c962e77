#pragma once

#include <chrono>
#include <optional>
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

// The same piece by piece, for whoever has no tree of values, or has dates. Each appends to the text: a comma
// if asked to, the name if there is one, and its own part.
struct JsonGeneratorHelper {
  using Name = std::optional<std::string>;
  using Date = std::chrono::system_clock::time_point;

  static void BeginStructure(const Name& name, std::string& text, bool addComma);
  static void EndStructure(std::string& text) { text += '}'; }
  static void BeginArray(const Name& name, std::string& text, bool addComma);
  static void EndArray(std::string& text) { text += ']'; }

  static void AddNullField(const Name& name, std::string& text, bool addComma);
  static void AddStringField(const Name& name, const std::string& value, std::string& text, bool addComma);
  static void AddBoolField(const Name& name, bool value, std::string& text, bool addComma);
  static void AddNumberField(const Name& name, const Json& value, std::string& text, bool addComma);
  static void AddDateTimeField(const Name& name, Date value, std::string& text, bool addComma);

  // With a point in place of a decimal comma.
  static std::string FormatNumber(std::string number);
  // Escaped, without its quotes.
  static std::string FormatString(const std::string& value);
  static std::string FormatDate(Date date);
};

struct TimeUtils {
  // Whole seconds since 1970.
  static long long GetTimeInSeconds(std::chrono::system_clock::time_point date) {
    return std::chrono::duration_cast<std::chrono::seconds>(date.time_since_epoch()).count();
  }
};

// Reads what the shops' servers answer, and is kind to it: commas may be missing or too many, and a word
// counts by its first letter.
struct JsonParser {
  // The first value from this place on; null for an empty text. Throws a JsonDeserializationException.
  static Json Parse(const std::string& text, std::size_t startFrom = 0);
};

}  // namespace qv
