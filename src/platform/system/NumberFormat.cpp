#include "platform/system/NumberFormat.h"

#include <cstdio>

namespace qv {

namespace {

// A non-breaking space, because a number must not be broken at the end of a line.
constexpr const char* NO_BREAK_SPACE = "\u00a0";

struct Format {
  std::string_view region;  // a locale such as "es-MX", or a language such as "es"
  const char* group;
  const char* decimal;
};

constexpr Format FORMATS[] = {
    {"es-MX", ",", "."}, {"es", ".", ","}, {"fr", NO_BREAK_SPACE, ","}, {"de", ".", ","},
    {"pt", ".", ","},    {"it", ".", ","}, {"ru", NO_BREAK_SPACE, ","},
};

const Format& FormatOf(std::string_view region) {
  static constexpr Format COMMON{"", ",", "."};
  for (const Format& format : FORMATS)
    if (region == format.region || region.substr(0, 2) == format.region) return format;
  return COMMON;
}

// Converts a number such as "-1234.5" to the locale's format.
std::string Localised(const std::string& plain, std::string_view region) {
  const Format& format = FormatOf(region);
  std::size_t first = plain.starts_with('-') ? 1 : 0;
  std::size_t point = std::min(plain.find('.'), plain.size());
  std::string text = plain.substr(0, first);
  for (std::size_t i = first; i < point; ++i) {
    if (i > first && (point - i) % 3 == 0) text += format.group;
    text += plain[i];
  }
  return point < plain.size() ? text + format.decimal + plain.substr(point + 1) : text;
}

}  // namespace

std::string FormatNumber(long long number, std::string_view region) {
  return Localised(std::to_string(number), region);
}

std::string FormatNumber(double number, int decimals, std::string_view region) {
  char plain[400];
  std::snprintf(plain, sizeof(plain), "%.*f", decimals, number);
  return Localised(plain, region);
}

}  // namespace qv
