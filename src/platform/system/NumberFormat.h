#pragma once

#include <string>
#include <string_view>

namespace qv {

// A whole number as the people of a region write it: 12,000 in "en-US", 12.000 in "de-DE". Of an unknown
// region only the language counts, and an unknown language writes like the first example.
std::string FormatNumber(long long number, std::string_view region);

// The same with this many decimals; halves are rounded to the even neighbour.
std::string FormatNumber(double number, int decimals, std::string_view region);

}  // namespace qv
