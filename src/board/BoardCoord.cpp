#include "board/BoardCoord.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "platform/base/Log.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

std::optional<int> WholeNumber(std::string_view text) {
  constexpr std::string_view BLANKS = " \t";
  std::size_t start = text.find_first_not_of(BLANKS);
  if (start == text.npos) return std::nullopt;
  text = text.substr(start, text.find_last_not_of(BLANKS) - start + 1);
  if (text.front() == '+') text.remove_prefix(1);
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

}  // namespace

void BoardCoord::OffsetByAndClamp(BoardCoord offset, int maxRow, int maxColumn) {
  row = std::clamp(row + offset.row, 0, maxRow);
  col = std::clamp(col + offset.col, 0, maxColumn);
}

std::string BoardCoord::ToString() const { return Format("[BoardCoord] ({0},{1})", row, col); }

BoardCoord BoardCoord::ParseCoordFromString(std::string_view name) {
  std::size_t comma = name.find(',');
  std::size_t end = name.find(']', comma == name.npos ? 0 : comma);
  if (comma != name.npos && comma == name.rfind(',') && end != name.npos) {
    std::string_view first = name.substr(0, comma);
    std::size_t bracket = first.find('[');
    if (bracket != first.npos) first.remove_prefix(bracket + 1);
    auto row = WholeNumber(first);
    auto col = WholeNumber(name.substr(comma + 1, end - comma - 1));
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
