#pragma once

#include <algorithm>
#include <limits>

namespace qv {

// The nearest number that an int can hold: sums stop at the ends instead of wrapping round.
constexpr int Saturated(long long number) {
  return static_cast<int>(
      std::clamp<long long>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

}  // namespace qv
