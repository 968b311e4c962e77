/*
 * Turns the objectives of a board into titles, pictures and numbers for display.
 */
#include "data/levels/GoalsSummary.h"

#include "data/levels/Level.h"

namespace qv {

std::vector<GoalWinConditionData> SummarizeGoals(const levels::BoardData& board,
                                                 const std::vector<std::vector<int>>& targets) {
  std::vector<GoalWinConditionData> summary;
  for (const auto& [name, objective] : board.objectives) {
    const WinConditionData data = objective->GetData();
    // Read before the new goal is added, so it is that goal's index in targets.
    const std::size_t place = summary.size();
    GoalWinConditionData& goal = summary.emplace_back();
    goal.title = data.title;
    for (std::size_t i = 0; i < data.thumbnails.size(); ++i) {
      // With targets {{12}}, the first number of the first goal is 12, and all others come from
      // data.quantity.
      const bool isCounted = place < targets.size() && i < targets[place].size();
      goal.goals.push_back({ToText(isCounted ? targets[place][i] : data.quantity[i]), data.thumbnails[i]});
    }
  }
  // Needs the complete summary; one goal with two pictures is "multi" too.
  const bool isSingle = summary.size() == 1 && summary.front().goals.size() == 1;
  for (GoalWinConditionData& goal : summary) goal.id = isSingle ? "single" : "multi";
  return summary;
}

}  // namespace qv
