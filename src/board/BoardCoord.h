#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace qv {

class ClassDescription;

// A cell position on a board. Row 0 is the top row, column 0 the leftmost column.
struct BoardCoord {
  int row = 0;
  int col = 0;

  bool operator==(const BoardCoord&) const = default;
  BoardCoord operator+(BoardCoord other) const { return {row + other.row, col + other.col}; }
  BoardCoord operator-(BoardCoord other) const { return {row - other.row, col - other.col}; }

  // Whether the position is on a board of this size. Note that the number of columns comes first.
  bool IsValid(int numColumns, int numRows) const {
    return row >= 0 && row < numRows && col >= 0 && col < numColumns;
  }

  void OffsetBy(BoardCoord offset) { *this = *this + offset; }

  // Adds the offset and clamps the result to 0..maxRow and 0..maxColumn, inclusive.
  void OffsetByAndClamp(BoardCoord offset, int maxRow, int maxColumn);

  std::string ToString() const;

  // Parses the position at the start of an object name such as "[3,5] NormalBoardPiece". Logs an error and
  // returns NO_POSITION if there is none.
  static BoardCoord ParseCoordFromString(std::string_view name);
};

inline constexpr BoardCoord NO_POSITION{-1, -1};

// A rectangle of cells with inclusive bounds. An origin of -1 means that the zone is not set.
struct BoardZone {
  static void Describe(ClassDescription& is);

  int rangeOriginRow = -1;
  int rangeOriginCol = -1;
  int rangeEndRow = 0;
  int rangeEndCol = 0;

  bool IsSet() const { return rangeOriginRow != -1 && rangeOriginCol != -1; }
  bool Contains(BoardCoord place) const {
    return place.row >= rangeOriginRow && place.row <= rangeEndRow && place.col >= rangeOriginCol &&
           place.col <= rangeEndCol;
  }
};

}  // namespace qv

template <>
struct std::hash<qv::BoardCoord> {
  std::size_t operator()(qv::BoardCoord place) const {
    return std::hash<long long>()((static_cast<long long>(place.row) << 32) ^
                                  static_cast<unsigned>(place.col));
  }
};
