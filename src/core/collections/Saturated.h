#pragma once

#include <algorithm>
#include <limits>

namespace qv {

// Clamps a number to the range of int, so that sums saturate instead of overflowing.
constexpr int Saturated(long long number) {
  return static_cast<int>(
      std::clamp<long long>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

}  // namespace qv
