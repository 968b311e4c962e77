#pragma once

#include <string>
#include <vector>

#include "data/BlackBoard.h"

namespace qv {

class Board;

// Calculates the target numbers of a board's goals.
class QVBoardObjectiveFinder {
 public:
  // Returns a list of numbers for each goal. If a number depends on the board, such as the number of tiles of
  // a type that must be cleared, counts the targets on the board. Otherwise, uses the numbers specified by
  // the goal.
  static std::vector<std::vector<int>> CheckValues(const Board& board, const levels::BoardData& record);
};

// Returns the goals of each board of a level, as displayed before and during the level. If a goal's number
// depends on the board, builds the boards temporarily to count the targets.
BlackBoard::Goals GetLevelGoals(const std::string& chapter, const Level& level);

}  // namespace qv
