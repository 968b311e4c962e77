/*
 * Implements the clamped offset of a cell position, its conversion to and from text, and the field
 * description of zones.
 */
#include "board/BoardCoord.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"

namespace qv {

void BoardCoord::OffsetByAndClamp(BoardCoord offset, int maxRow, int maxColumn) {
  // The limits are the last valid indices, not sizes, and must not be negative. With limits of 7,
  // (1,6) offset by (-3,4) becomes (0,7).
  row = std::clamp(row + offset.row, 0, maxRow);
  col = std::clamp(col + offset.col, 0, maxColumn);
}

std::string BoardCoord::ToString() const { return Format("[BoardCoord] ({0},{1})", row, col); }

BoardCoord BoardCoord::ParseCoordFromString(std::string_view name) {
  std::size_t comma = name.find(',');
  std::size_t end = name.find(']', comma == name.npos ? 0 : comma);
  // In "[3,5] NormalBoardPiece" the comma is at 2 and the bracket at 4, which leaves "3" and "5".
  // A second comma anywhere in the name makes it invalid.
  if (comma != name.npos && comma == name.rfind(',') && end != name.npos) {
    std::string_view first = name.substr(0, comma);
    std::size_t bracket = first.find('[');
    // Drops the bracket and any text before it; a name without an opening bracket is still
    // accepted.
    if (bracket != first.npos) first.remove_prefix(bracket + 1);
    auto row = ParseNumber<int>(first);
    auto col = ParseNumber<int>(name.substr(comma + 1, end - comma - 1));
    if (row && col) return {*row, *col};
  }
  LogError("[BoardCoord] Invalid board piece naming format: {}", name);
  return NO_POSITION;
}

void BoardZone::Describe(ClassDescription& is) {
  is.Field("rangeOriginRow", &BoardZone::rangeOriginRow);
  is.Field("rangeOriginCol", &BoardZone::rangeOriginCol);
  is.Field("rangeEndRow", &BoardZone::rangeEndRow);
  is.Field("rangeEndCol", &BoardZone::rangeEndCol);
}

}  // namespace qv
