#pragma once

#include <memory>
#include <optional>

#include "engine/flow/Match3Manager.h"
#include "levelflow/targets/GoalSearches.h"
#include "tiles/ITargetSearch.h"

namespace qv {

// Tells crystal bombs where a hit helps most. It asks the searches of the board's goals in their order, then
// those for whatever else the level has, by their priority; the first that finds anything decides.
class AISearchController : public Component, public IEnginePart, public ITargetSearch {
 public:
  static void Describe(ClassDescription& is);

  struct AISearchPriority {
    int priority = 0;  // the lowest is asked first
    std::unique_ptr<AbstractAISearch> aiSearch;
  };

  // A new search for what is called so, be it a kind of tile, a family or a thing on the board.
  static std::optional<AISearchPriority> GetDefaultAISearch(std::string_view name);
  // A new search for this goal.
  static std::unique_ptr<AbstractWinConditionAISearch> GetWinConditionAISearch(AbstractWinCondition& goal);

  void WhenCreated() override { current = this; }
  void WhenDestroyed() override;
  void InitComponent() override {}
  // Each board has the searches of its own goals.
  void BoardLoaded() override;

  std::vector<AbstractTile*> GetTargets() override;
  const Sprite* PictureOfServedGoal() const override { return servedGoal; }
  // Unknown names, and searches that it has already, change nothing.
  void AddLevelAISearch(std::string_view aiSearchName) override;

  AbstractAISearch::Pieces GetTargetsByWinCondition();
  AbstractAISearch::Pieces GetDefaultTargets() const;
  std::vector<const AbstractAISearch*> GetLevelAISearchs() const;
  bool ExistAISearchInPriority(const AbstractAISearch& aiSearch) const;

 private:
  bool TryToAdd(std::string_view name);

  std::vector<AISearchPriority> priorityAISearch;
  std::vector<std::unique_ptr<AbstractWinConditionAISearch>> winConditionsAISearch;
  const Sprite* servedGoal = nullptr;
};

}  // namespace qv
