#pragma once

namespace qv {

class EnumNames;

// Easing functions. IN starts slowly, OUT ends slowly. BACK and ELASTIC overshoot, BOUNCE hits the end
// several times, STEP waits and then jumps.
// clang-format off
enum Easing : unsigned char {
  LINEAR,
  IN_SINE, OUT_SINE, IN_OUT_SINE,
  IN_QUAD, OUT_QUAD, IN_OUT_QUAD,
  IN_CUBIC, OUT_CUBIC, IN_OUT_CUBIC,
  IN_QUART, OUT_QUART, IN_OUT_QUART,
  IN_QUINT, OUT_QUINT, IN_OUT_QUINT,
  IN_EXPO, OUT_EXPO, IN_OUT_EXPO,
  IN_BACK, OUT_BACK, IN_OUT_BACK,
  IN_ELASTIC, OUT_ELASTIC, IN_OUT_ELASTIC,
  IN_BOUNCE, OUT_BOUNCE, IN_OUT_BOUNCE,
  STEP,
};
// clang-format on
const EnumNames& NamesOf(Easing);

// Returns the progress at this fraction of the duration, where 0 is the start and 1 the end. Some easings
// temporarily exceed this range.
float Eased(Easing easing, float time);

}  // namespace qv
