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

// Writes JSON in the format that the store servers expect: on a single line, with a space after each comma.
struct JsonGenerator {
  static std::string Generate(const Json& value);
};

// Writes JSON in the same format as JsonGenerator, but piece by piece. This is for dates and for data that is
// not available as a Json value. Each function appends a comma if addComma is set, then the name if there is
// one, and then the value or bracket.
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

  // Replaces decimal commas with points.
  static std::string FormatNumber(std::string number);
  // Returns the escaped text, without enclosing quotation marks.
  static std::string FormatString(const std::string& value);
  static std::string FormatDate(Date date);
};

struct TimeUtils {
  // Returns the Unix time in seconds.
  static long long GetTimeInSeconds(std::chrono::system_clock::time_point date) {
    return std::chrono::duration_cast<std::chrono::seconds>(date.time_since_epoch()).count();
  }
};

// A lenient parser for responses of the store servers. Commas may be missing or duplicated, and only the
// first letter of true, false and null is checked.
struct JsonParser {
  // Parses the value that starts at this position. Returns null for an empty string. Throws
  // JsonDeserializationException if the JSON is invalid.
  static Json Parse(const std::string& text, std::size_t startFrom = 0);
};

}  // namespace qv
