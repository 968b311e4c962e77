/*
 * Pairs each Align value with its name by position, so the list must follow the enum's order.
 */
#include "platform/text/Align.h"

#include "platform/describe/EnumNames.h"

namespace qv {

const EnumNames& NamesOf(Align) {
  static const EnumNames names{"UpperLeft", "Upper",     "UpperRight", "Left",      "Centre",
                               "Right",     "LowerLeft", "Lower",      "LowerRight"};
  return names;
}

}  // namespace qv
