#pragma once

#include <memory>
#include <optional>

#include "engine/flow/Match3Manager.h"
#include "levelflow/targets/GoalSearches.h"
#include "tiles/ITargetSearch.h"

namespace qv {

// Finds the best targets for crystal bombs. Runs the searches for the board's goals in order, followed by the
// other searches of the level by priority. The first search with a result wins.
class AISearchController : public Component, public IEnginePart, public ITargetSearch {
 public:
  static void Describe(ClassDescription& is);

  struct AISearchPriority {
    int priority = 0;  // the lowest number is searched first
    std::unique_ptr<AbstractAISearch> aiSearch;
  };

  // Creates the search for a tile type, a tile family or another element of the board. Returns nullopt for
  // unknown names.
  static std::optional<AISearchPriority> GetDefaultAISearch(std::string_view name);
  // Creates the search for this goal.
  static std::unique_ptr<AbstractWinConditionAISearch> GetWinConditionAISearch(AbstractWinCondition& goal);

  void WhenCreated() override { current = this; }
  void WhenDestroyed() override;
  void InitComponent() override {}
  // Creates the searches for the board's goals, and adds those for the types of tiles on the board.
  void BoardLoaded() override;

  std::vector<AbstractTile*> GetTargets() override;
  const Sprite* TargetGoalPicture() const override { return targetGoalPicture; }
  // Adds the search with this name. Ignores unknown names and searches that have already been added.
  void AddLevelAISearch(std::string_view aiSearchName) override;

  AbstractAISearch::Pieces GetTargetsByWinCondition();
  AbstractAISearch::Pieces GetDefaultTargets() const;
  std::vector<const AbstractAISearch*> GetLevelAISearchs() const;
  bool ExistAISearchInPriority(const AbstractAISearch& aiSearch) const;

 private:
  bool TryToAdd(std::string_view name);

  std::vector<AISearchPriority> priorityAISearch;
  std::vector<std::unique_ptr<AbstractWinConditionAISearch>> winConditionsAISearch;
  const Sprite* targetGoalPicture = nullptr;
};

}  // namespace qv
