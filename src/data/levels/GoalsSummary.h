#pragma once

#include <string>
#include <vector>

namespace qv {

namespace levels {
struct BoardData;
}

// The image of a goal, and the number that is displayed next to it.
struct QuantitySprite {
  std::string quantity;
  std::string sprite;
};

// A goal in the form in which it is displayed before and during a level.
struct GoalWinConditionData {
  std::string id;     // "single" if the board has only one target, otherwise "multi"
  std::string title;  // localisation key
  std::vector<QuantitySprite> goals;
};

// Returns the goals of a board in display order. The targets are the numbers that were counted on the board,
// with one list per goal. If a number is missing, the one in the goal's own data is used.
std::vector<GoalWinConditionData> SummarizeGoals(const levels::BoardData& board,
                                                 const std::vector<std::vector<int>>& targets = {});

}  // namespace qv
