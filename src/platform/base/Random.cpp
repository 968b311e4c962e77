/*
 * Turns raw engine output into integers, floats and points.
 */
#include "platform/base/Random.h"

namespace qv {

// std::uniform_int_distribution isn't used, because its results differ between standard libraries.
int Random::Range(int low, int high) {
  if (high <= low) return low;
  // Computed in 64 bits, because high - low can overflow an int.
  std::uint64_t span = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low);
  return static_cast<int>(low + static_cast<std::int64_t>(engine() % span));
}

float Random::Range(float low, float high) {
  // Keeps the top 24 bits, which a float holds exactly; the largest value, 2^24 - 1, gives 1.
  float fraction = static_cast<float>(engine() >> 40) / static_cast<float>((1 << 24) - 1);
  return low + (high - low) * fraction;
}

vec3 Random::InSphere() {
  for (;;) {
    vec3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
    if (glm::dot(point, point) <= 1) return point;
  }
}

}  // namespace qv
