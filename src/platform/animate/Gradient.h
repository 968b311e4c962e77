#pragma once

#include <utility>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A colour gradient over time, with separate points for colour and alpha. In JSON:
//
//   "#ff8800"                                                   one colour
//   [[0, "#ffffff"], [0.5, "#ff8800"], [1, "#ff880000"]]        time and colour, with its alpha
//   {"colors": [[0, "#ffffff"]], "alphas": [[0, 1], [1, 0]]}    separate colours and alphas
class Gradient {
 public:
  Gradient() = default;
  Gradient(Color constant) : Gradient({{0.0f, constant}}) {}
  Gradient(const std::vector<std::pair<float, Color>>& points);

  // The default is white if there are no colours, and an alpha of 1 if there are no alphas.
  Color At(float time) const;

  std::vector<std::pair<float, vec3>> colors;  // sorted by time
  std::vector<std::pair<float, float>> alphas;
};

template <>
struct Value<Gradient> {
  static const ValueKind KIND;
};

}  // namespace qv
