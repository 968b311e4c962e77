/*
 * Turns values into text and fills them into patterns; FormatWith receives its values already
 * converted to strings.
 */
#include "platform/base/Text.h"

#include <cctype>
#include <charconv>
#include <cstdio>

namespace qv {

std::string ToText(bool value) { return value ? "True" : "False"; }
std::string ToText(long long value) { return std::to_string(value); }
std::string ToText(unsigned long long value) { return std::to_string(value); }

std::string ToText(float value) {
  char text[32];
  // Seven significant digits hide the rounding error of a float: 0.1f gives "0.1", not
  // "0.100000001".
  auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, 7).ptr;
  return {text, end};
}

std::string ToText(double value) {
  char text[32];
  auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, 15).ptr;
  return {text, end};
}

std::string_view Trimmed(std::string_view text) {
  // The cast matters because std::isspace is undefined for negative values other than EOF, which a
  // plain char may hold.
  auto isBlank = [](char letter) { return std::isspace(static_cast<unsigned char>(letter)); };
  while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
  while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
  return text;
}

// "{}" takes the next value in turn, and "{1}" takes that index without advancing the turn: "{1}
// {} {}" with a and b gives "b a b". Braces with other content or an index out of range are copied
// as they stand.
std::string FormatWith(std::string_view pattern, const std::vector<std::string>& values) {
  std::string text;
  std::size_t next = 0;
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    std::size_t close = pattern[i] == '{' ? pattern.find('}', i) : std::string_view::npos;
    if (close != std::string_view::npos) {
      std::size_t place = next;
      const char* begin = pattern.data() + i + 1;
      const char* end = pattern.data() + close;
      auto [stop, error] = std::from_chars(begin, end, place);
      bool known = begin == end || (error == std::errc() && stop == end);
      if (known && place < values.size()) {
        if (begin == end) ++next;
        text += values[place];
        i = close;
        continue;
      }
    }
    text += pattern[i];
  }
  return text;
}

}  // namespace qv
