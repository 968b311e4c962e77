#pragma once

#include <string>
#include <vector>

namespace qv {

namespace levels {
struct BoardData;
}

// One picture of a goal with the number beside it.
struct QuantitySprite {
  std::string quantity;
  std::string sprite;
};

// One goal as it is shown before and during a level.
struct GoalWinConditionData {
  std::string id;     // "single" if a board asks for one thing only, otherwise "multi"
  std::string title;  // the key of a translation
  std::vector<QuantitySprite> goals;
};

// The goals of a board in the order in which they are shown. The targets are what was counted on the board, a
// list of numbers for each goal; where there is none, the goal's own number is shown.
std::vector<GoalWinConditionData> SummarizeGoals(const levels::BoardData& board,
                                                 const std::vector<std::vector<int>>& targets = {});

}  // namespace qv
