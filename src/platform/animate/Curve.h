#pragma once

#include <vector>

#include "platform/animate/Easing.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// One point of a curve, and how the curve comes there from the point before it.
struct CurveKey {
  CurveKey(float time, float value, Easing easing = LINEAR) : time(time), value(value), easing(easing) {}
  // A smooth bend: the curve has these slopes before and after the point.
  CurveKey(float time, float value, float slopeIn, float slopeOut)
      : time(time), value(value), isSmooth(true), slopeIn(slopeIn), slopeOut(slopeOut) {}

  float time;
  float value;
  Easing easing = LINEAR;
  bool isSmooth = false;
  float slopeIn = 0;
  float slopeOut = 0;
};

// A value that changes over time, drawn by a designer: a movement, a size over a particle's life. Before the
// first point and after the last it keeps their values. In content:
//
//   0.5                                          always the same
//   [[0, 1], [0.3, 1.2, "OutQuad"], [1, 0]]      time, value, and the easing that leads there
//   [[0, 0, 0, 2], [1, 1, 0, 0]]                 time, value, slope before and after
class Curve {
 public:
  Curve() = default;
  Curve(float constant) : keys{{0, constant}} {}
  Curve(std::vector<CurveKey> keys) : keys(std::move(keys)) {}

  float At(float time) const;

  // When the last point comes.
  float Length() const { return keys.empty() ? 0 : keys.back().time; }
  bool IsEmpty() const { return keys.empty(); }

  std::vector<CurveKey> keys;  // in the order of their times
};

template <>
struct Value<Curve> {
  static const ValueKind KIND;
};

}  // namespace qv
