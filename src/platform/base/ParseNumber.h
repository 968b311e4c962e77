#pragma once

#include <charconv>
#include <optional>
#include <string_view>

#include "platform/base/Text.h"

namespace qv {

// The number that a text holds, or nothing if it holds anything else than blanks around it and a plus.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  text = Trimmed(text);
  if (text.starts_with('+')) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

// Sets a number to that of a text. False if there is none: then it stays as it is.
template <class Number>
bool ParseNumber(std::string_view text, Number& number) {
  const std::optional<Number> parsed = ParseNumber<Number>(text);
  if (parsed) number = *parsed;
  return parsed.has_value();
}

}  // namespace qv
