/*
 * Computes easings from nine basic IN functions and supplies their names. Eased handles the ends,
 * LINEAR and STEP itself and derives family and variant from the enum's numeric value. The enum,
 * the names and FAMILIES must therefore keep the same order, with IN, OUT and IN_OUT for each
 * family.
 */
#include "platform/animate/Easing.h"

#include <cmath>
#include <numbers>

#include "platform/describe/EnumNames.h"

namespace qv {

namespace {

constexpr float PI = std::numbers::pi_v<float>;

// How far BACK overshoots, and the period of ELASTIC as a fraction of the duration.
constexpr float OVERSHOOT = 1.70158f;
constexpr float SWING = 0.3f;

// The IN variant of each easing. The OUT variant mirrors it, and IN_OUT joins the two.
float Sine(float t) { return 1 - std::cos(t * PI / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Expo(float t) { return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1)); }
float Back(float t) { return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT); }

float Elastic(float t) {
  // At 0 the formula would give about -0.0005, so the ends are returned exactly.
  if (t <= 0 || t >= 1) return t;
  return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - SWING / 4) * 2 * PI / SWING);
}

float Bounce(float t) {
  // The parabolas below describe the OUT variant, so time and result are both flipped to get IN.
  t = 1 - t;
  float height = 0;
  if (t >= 2.5f / 2.75f)
    t -= 2.625f / 2.75f, height = 0.984375f;
  else if (t >= 2 / 2.75f)
    t -= 2.25f / 2.75f, height = 0.9375f;
  else if (t >= 1 / 2.75f)
    t -= 1.5f / 2.75f, height = 0.75f;
  return 1 - (7.5625f * t * t + height);
}

constexpr float (*FAMILIES[])(float) = {Sine, Quad, Cubic, Quart, Quint, Expo, Back, Elastic, Bounce};

}  // namespace

const EnumNames& NamesOf(Easing) {
  // clang-format off
  static const EnumNames names{
      "Linear",
      "InSine", "OutSine", "InOutSine",
      "InQuad", "OutQuad", "InOutQuad",
      "InCubic", "OutCubic", "InOutCubic",
      "InQuart", "OutQuart", "InOutQuart",
      "InQuint", "OutQuint", "InOutQuint",
      "InExpo", "OutExpo", "InOutExpo",
      "InBack", "OutBack", "InOutBack",
      "InElastic", "OutElastic", "InOutElastic",
      "InBounce", "OutBounce", "InOutBounce",
      "Step"};
  // clang-format on
  return names;
}

float Eased(Easing easing, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  if (easing == LINEAR) return t;
  if (easing == STEP) return 0;
  // IN_OUT_QUAD is 6, so (6 - 1) / 3 = 1 selects Quad and (6 - 1) % 3 = 2 selects the joined
  // variant.
  auto in = FAMILIES[(easing - IN_SINE) / 3];
  switch ((easing - IN_SINE) % 3) {
    case 0:
      return in(t);
    case 1:
      return 1 - in(1 - t);
    default:
      // Each half runs at double speed and half height. InOutQuad at 0.75 gives 1 - 0.25 / 2 =
      // 0.875.
      return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
  }
}

}  // namespace qv
