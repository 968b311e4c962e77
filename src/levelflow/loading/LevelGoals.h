#pragma once

#include <string>
#include <vector>

#include "data/BlackBoard.h"

namespace qv {

class Board;

// Finds out what a board's goals come down to in numbers.
class QVBoardObjectiveFinder {
 public:
  // A list of numbers for each goal: what lies on the board where everything has to be cleared, what the goal
  // itself says elsewhere.
  static std::vector<std::vector<int>> CheckValues(const Board& board, const levels::BoardData& record);
};

// What a level of this chapter asks for, board by board, as it is shown before and during the level. If it
// asks for all of something, its boards are built for that, counted and taken away again.
BlackBoard::Goals GetLevelGoals(const std::string& chapter, const Level& level);

}  // namespace qv
