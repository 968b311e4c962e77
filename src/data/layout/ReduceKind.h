#pragma once

#include "platform/describe/EnumNames.h"

namespace qv {

// The direction in which a board shrinks.
enum class ReduceKind { TopToBottom, RightToLeft, BottomToTop, LeftToRight, None };

inline const EnumNames& NamesOf(ReduceKind) {
  static const EnumNames names{"TopToBottom", "RightToLeft", "BottomToTop", "LeftToRight", "None"};
  return names;
}

}  // namespace qv
