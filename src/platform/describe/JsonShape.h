#pragma once

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "platform/base/ParseNumber.h"
#include "platform/describe/Json.h"
#include "platform/describe/Reading.h"

// What the readers of all kinds of values share: only for their source files, as it needs the JSON library.

namespace qv::detail {

inline const std::string& TextOf(const Json& json) { return json.get_ref<const std::string&>(); }

// Settings and messages may hold anything as a text.
inline bool IsLooseText(const Json& json, const Reading& reading) {
  return reading.IsLenient() && json.is_string();
}

// A text in which a list or an object was written, or null if there is none in it.
Json Unpacked(const Json& text);

// Complains of what was found in place of the wanted: "a list was expected here, not 12".
void ComplainOfShape(const char* wanted, const Json& json, Reading& reading);

// Any number of the text as a whole one, if it is one that fits into Whole.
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
  // The highest whole number itself may be rounded up on its way to a double, hence "less than" the one after
  // it.
  double end = std::ldexp(1.0, std::numeric_limits<Whole>::digits);
  double low = std::is_signed_v<Whole> ? -end : 0;
  if (!(number >= low && number < end) || std::trunc(number) != number) return false;
  whole = static_cast<Whole>(number);
  return true;
}

}  // namespace qv::detail
