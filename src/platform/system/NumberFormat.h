#pragma once

#include <string>
#include <string_view>

namespace qv {

// Formats an integer for a locale: 12,000 in "en-US", 12.000 in "de-DE". An unknown region falls back to the
// format of its language, and an unknown language to 12,000.
std::string FormatNumber(long long number, std::string_view region);

// Formats a number with this many decimals. Exact halves are rounded to the even digit.
std::string FormatNumber(double number, int decimals, std::string_view region);

}  // namespace qv
