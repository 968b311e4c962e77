#pragma once

#include <vector>

#include "platform/base/Math.h"

namespace qv {

class EnumNames;

enum class PathKind { SMOOTH, STRAIGHT };
const EnumNames& NamesOf(PathKind);

// A way through several places, smooth (a Catmull-Rom curve) or in straight lines, that is walked at a steady
// pace.
class Path {
 public:
  Path() = default;
  // The resolution says by how many steps the pace is measured between two places.
  Path(std::vector<vec3> places, PathKind kind, int resolution = 10);

  float Length() const { return lengths.empty() ? 0 : lengths.back(); }

  // The place after this part of the whole length, from 0 to 1; beyond that it stays on the last stretch's
  // line.
  vec3 At(float part) const;

 private:
  vec3 Between(int stretch, float part) const;

  std::vector<vec3> places;
  PathKind kind = PathKind::SMOOTH;
  int resolution = 1;
  std::vector<float> lengths;  // from the start to each step
};

}  // namespace qv
