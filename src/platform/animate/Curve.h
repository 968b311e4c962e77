#pragma once

#include <vector>

#include "platform/animate/Easing.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A point of a curve, and the shape of the curve between the previous point and this one.
struct CurveKey {
  CurveKey(float time, float value, Easing easing = LINEAR) : time(time), value(value), easing(easing) {}
  // A smooth point: the curve has these slopes before and after it.
  CurveKey(float time, float value, float slopeIn, float slopeOut)
      : time(time), value(value), isSmooth(true), slopeIn(slopeIn), slopeOut(slopeOut) {}

  float time;
  float value;
  Easing easing = LINEAR;
  bool isSmooth = false;
  float slopeIn = 0;
  float slopeOut = 0;
};

// A value that changes over time, such as a movement or the size of a particle. The curve is constant before
// its first point and after its last. In JSON:
//
//   0.5                                          constant
//   [[0, 1], [0.3, 1.2, "OutQuad"], [1, 0]]      time, value, and the easing that leads to this point
//   [[0, 0, 0, 2], [1, 1, 0, 0]]                 time, value, slope before and after
class Curve {
 public:
  Curve() = default;
  Curve(float constant) : keys{{0, constant}} {}
  Curve(std::vector<CurveKey> keys) : keys(std::move(keys)) {}

  float At(float time) const;

  // Returns the time of the last point.
  float Length() const { return keys.empty() ? 0 : keys.back().time; }
  bool IsEmpty() const { return keys.empty(); }

  std::vector<CurveKey> keys;  // sorted by time
};

template <>
struct Value<Curve> {
  static const ValueKind KIND;
};

}  // namespace qv
