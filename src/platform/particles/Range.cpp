/*
 * Reads a Range from JSON and writes it back, through the two functions that KIND hands to the
 * JSON code.
 */
#include "platform/particles/Range.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Value.h"

namespace qv {

namespace {

void ReadRange(void* value, const Json& json, Reading& reading) {
  auto& range = *static_cast<Range*>(value);
  vec2 ends(0);
  if (json.is_number())
    range = Range(json.get<float>());
  else if (ReadValue(json, ends, reading))
    range = Range(ends.x, ends.y);
}

void WriteRange(const void* value, Json& json) {
  const auto& range = *static_cast<const Range*>(value);
  // Equal ends become a plain number, so Range(3, 3) is written as 3, not [3, 3].
  if (range.low == range.high)
    json = range.low;
  else
    json = Json::array({range.low, range.high});
}

}  // namespace

const ValueKind Value<Range>::KIND{"a number or [min, max]", ReadRange, WriteRange, detail::CopyPlain<Range>};

}  // namespace qv
