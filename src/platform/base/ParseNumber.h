#pragma once

#include <charconv>
#include <optional>
#include <string_view>

#include "platform/base/Text.h"

namespace qv {

// Parses a number. Returns nothing if the text contains anything else. Surrounding white space and a leading
// plus are allowed.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  text = Trimmed(text);
  if (text.starts_with('+')) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

// Parses a number. If the text isn't one, returns false and leaves `number` unchanged.
template <class Number>
bool ParseNumber(std::string_view text, Number& number) {
  const std::optional<Number> parsed = ParseNumber<Number>(text);
  if (parsed) number = *parsed;
  return parsed.has_value();
}

}  // namespace qv
