#pragma once

#include "platform/base/Math.h"

namespace qv {

class EnumNames;

// Where something stands in the space that it has.
enum class Align { UPPER_LEFT, UPPER, UPPER_RIGHT, LEFT, CENTRE, RIGHT, LOWER_LEFT, LOWER, LOWER_RIGHT };

const EnumNames& NamesOf(Align);

// The same as a share of the free space that lies to the left of it and below.
inline vec2 ShareOf(Align align) {
  int place = static_cast<int>(align);
  return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

}  // namespace qv
