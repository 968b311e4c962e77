#pragma once

#include <utility>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// Colours that flow into each other over time, with their own points for how solid they are. In content:
//
//   "#ff8800"                                                   one colour
//   [[0, "#ffffff"], [0.5, "#ff8800"], [1, "#ff880000"]]        time and colour, with its alpha
//   {"colors": [[0, "#ffffff"]], "alphas": [[0, 1], [1, 0]]}    colours and alphas apart
class Gradient {
 public:
  Gradient() = default;
  Gradient(Color constant) : Gradient({{0.0f, constant}}) {}
  Gradient(const std::vector<std::pair<float, Color>>& points);

  // White where nothing was said.
  Color At(float time) const;

  std::vector<std::pair<float, vec3>> colors;  // in the order of their times
  std::vector<std::pair<float, float>> alphas;
};

template <>
struct Value<Gradient> {
  static const ValueKind KIND;
};

}  // namespace qv
