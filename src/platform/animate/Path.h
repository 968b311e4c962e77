#pragma once

#include <vector>

#include "platform/base/Math.h"

namespace qv {

class EnumNames;

enum class PathKind { SMOOTH, STRAIGHT };
const EnumNames& NamesOf(PathKind);

// A path through several points, either smooth (a Catmull-Rom spline) or in straight lines. Movement along it
// has a constant speed.
class Path {
 public:
  Path() = default;
  // The resolution is the number of samples between two points, which are used to measure the path's length.
  Path(std::vector<vec3> places, PathKind kind, int resolution = 10);

  float Length() const { return lengths.empty() ? 0 : lengths.back(); }

  // Returns the point at this fraction of the whole length. Extrapolates if the fraction is outside 0 to 1.
  vec3 At(float fraction) const;

 private:
  vec3 Between(int stretch, float fraction) const;

  std::vector<vec3> places;
  PathKind kind = PathKind::SMOOTH;
  int resolution = 1;
  std::vector<float> lengths;  // the distances from the start to each sample
};

}  // namespace qv
