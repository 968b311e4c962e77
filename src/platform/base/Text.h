#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace qv {

// Convert values to text in the same way on every machine: "True" and "False", always a decimal point, up to
// 7 significant digits for a float and 15 for a double.
std::string ToText(bool value);
std::string ToText(long long value);
std::string ToText(unsigned long long value);
std::string ToText(float value);
std::string ToText(double value);
inline std::string ToText(std::string_view value) { return std::string(value); }
inline std::string ToText(const char* value) { return value ? value : ""; }
inline std::string ToText(const std::string& value) { return value; }

template <std::integral T>
std::string ToText(T value) {
  if constexpr (std::is_signed_v<T>)
    return ToText(static_cast<long long>(value));
  else
    return ToText(static_cast<unsigned long long>(value));
}

template <class T>
requires std::is_enum_v<T> std::string ToText(T value) { return ToText(static_cast<long long>(value)); }

// Returns the text without leading and trailing white space.
std::string_view Trimmed(std::string_view text);

// Replaces each "{}" with the next value, and "{0}", "{1}" with the value at that index. Placeholders without
// a value stay as they are, so a pattern from a damaged file is harmless.
std::string FormatWith(std::string_view pattern, const std::vector<std::string>& values);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  return FormatWith(pattern, std::vector<std::string>{ToText(values)...});
}

}  // namespace qv
