#pragma once

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "platform/base/ParseNumber.h"
#include "platform/describe/Json.h"
#include "platform/describe/Reading.h"

// Helpers for reading values from JSON. Include this only in source files, because it needs the JSON library.

namespace qv::detail {

inline const std::string& TextOf(const Json& json) { return json.get_ref<const std::string&>(); }

// True for a string in a lenient reading, which accepts any value as a string.
inline bool IsLooseText(const Json& json, const Reading& reading) {
  return reading.IsLenient() && json.is_string();
}

// Parses a list or an object that is written as a string. Returns null if the string contains neither.
Json Unpacked(const Json& text);

// Reports a value of the wrong type: "expected an array, got 12".
void ReportWrongType(const char* wanted, const Json& json, Reading& reading);

// Converts any JSON number to an integer. Returns false if it isn't a whole number or doesn't fit into Whole.
template <class Whole>
bool FitWhole(const Json& json, Whole& whole) {
  if (json.is_number_unsigned()) {
    auto number = json.get<unsigned long long>();
    whole = static_cast<Whole>(number);
    return std::in_range<Whole>(number);
  }
  if (json.is_number_integer()) {
    auto number = json.get<long long>();
    whole = static_cast<Whole>(number);
    return std::in_range<Whole>(number);
  }
  double number = json.get<double>();
  // The highest integer may be rounded up when it is converted to double, so compare with the power of two
  // that follows it.
  double end = std::ldexp(1.0, std::numeric_limits<Whole>::digits);
  double low = std::is_signed_v<Whole> ? -end : 0;
  if (!(number >= low && number < end) || std::trunc(number) != number) return false;
  whole = static_cast<Whole>(number);
  return true;
}

}  // namespace qv::detail
