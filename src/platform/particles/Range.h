#pragma once

#include "platform/base/Random.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A number that is chosen at random each time it is used. In JSON: 3, or [2, 4].
struct Range {
  Range(float value = 0) : low(value), high(value) {}
  Range(float low, float high) : low(low), high(high) {}

  float Pick(Random& random) const { return low == high ? low : random.Range(low, high); }

  float low;
  float high;
};

template <>
struct Value<Range> {
  static const ValueKind KIND;
};

}  // namespace qv
