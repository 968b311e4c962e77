#pragma once

#include "platform/base/Math.h"

namespace qv {

class EnumNames;

// The position of something within its available space.
enum class Align { UPPER_LEFT, UPPER, UPPER_RIGHT, LEFT, CENTRE, RIGHT, LOWER_LEFT, LOWER, LOWER_RIGHT };

const EnumNames& NamesOf(Align);

// Returns which fractions of the free space are to the left of the content and below it.
inline vec2 FractionOf(Align align) {
  int place = static_cast<int>(align);
  return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

}  // namespace qv
