/*
 * Turns a list of places into a path that is followed at constant speed. The constructor samples
 * each stretch and adds up the straight distances between samples. At searches these sums to
 * convert a share of the length into a stretch and a fraction, and Between computes the point
 * there.
 */
#include "platform/animate/Path.h"

#include <algorithm>

#include "platform/describe/EnumNames.h"

namespace qv {

Path::Path(std::vector<vec3> through, PathKind kind, int resolution)
    : places(std::move(through)), kind(kind), resolution(std::max(resolution, 1)) {
  int stretches = static_cast<int>(places.size()) - 1;
  // Without two places there are no lengths, and At returns the single place or the origin.
  if (stretches < 1) return;
  lengths.push_back(0);
  vec3 last = places.front();
  for (int i = 0; i < stretches; ++i)
    for (int step = 1; step <= this->resolution; ++step) {
      vec3 place = Between(i, static_cast<float>(step) / static_cast<float>(this->resolution));
      lengths.push_back(lengths.back() + glm::distance(last, place));
      last = place;
    }
}

vec3 Path::At(float fraction) const {
  if (places.empty()) return vec3(0);
  if (Length() <= 0) return places.back();
  float way = fraction * Length();
  // Leaving out the first and last entries keeps next and its predecessor valid even for fractions
  // outside 0 to 1.
  auto next = std::upper_bound(lengths.begin() + 1, lengths.end() - 1, way);
  int step = static_cast<int>(next - lengths.begin()) - 1;
  float stepLength = *next - *(next - 1);
  float inStep = stepLength > 0 ? (way - *(next - 1)) / stepLength : 0;
  // With a resolution of 10, step 23 and inStep 0.5 give stretch 2 and fraction 0.35.
  return Between(step / resolution,
                 (static_cast<float>(step % resolution) + inStep) / static_cast<float>(resolution));
}

vec3 Path::Between(int stretch, float fraction) const {
  std::size_t i = static_cast<std::size_t>(stretch);
  vec3 from = places[i], to = places[i + 1];
  if (kind == PathKind::STRAIGHT) return glm::mix(from, to, fraction);
  // Extrapolate one more point in a straight line at each end.
  vec3 before = i > 0 ? places[i - 1] : 2.0f * from - to;
  vec3 after = i + 2 < places.size() ? places[i + 2] : 2.0f * to - from;
  float squared = fraction * fraction, cubed = squared * fraction;
  return 0.5f * (2.0f * from + (to - before) * fraction +
                 (2.0f * before - 5.0f * from + 4.0f * to - after) * squared +
                 (3.0f * (from - to) + after - before) * cubed);
}

const EnumNames& NamesOf(PathKind) {
  static const EnumNames names{"SMOOTH", "STRAIGHT"};
  return names;
}

}  // namespace qv
