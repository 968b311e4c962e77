#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace qv {

// Values as text, the same on every machine: "True" and "False", always a decimal point, floats at seven
// significant digits.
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

// The text without the blanks around it.
std::string_view Trimmed(std::string_view text);

// Fills "{}" in turn and "{0}", "{1}" by place. What does not fit is left as it stands, so that even a
// pattern from a damaged file can do no harm.
std::string FormatWith(std::string_view pattern, const std::vector<std::string>& values);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
  return FormatWith(pattern, std::vector<std::string>{ToText(values)...});
}

}  // namespace qv
