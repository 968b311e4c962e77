/*
 * Chooses the tiles to aim at by asking a chain of searches until one has candidates. BoardLoaded
 * builds two lists: one search for each goal, in goal order, and a list sorted by priority that
 * AddLevelAISearch can extend. GetTargets tries the goal searches first, then the sorted list,
 * then plain tiles. The goal pass also sets targetGoalPicture, so the picture belongs to the
 * latest request.
 */
#include "levelflow/targets/AISearchController.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "data/catalogues/TileTypeAsset.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Base sets the pointer type of the result, so that both tables can store plain function pointers
// to this template.
template <class Search, class Base = AbstractAISearch>
std::unique_ptr<Base> NewSearch() {
  return std::make_unique<Search>();
}

// A name can be a tile type, a tile family or a word passed to AddLevelAISearch. "Basic" and
// "Normal" create the same class, so whichever comes second is turned down by TryToAdd.
constexpr struct {
  std::string_view name;
  int priority;
  std::unique_ptr<AbstractAISearch> (*make)();
} DEFAULT_SEARCHES[]{{"Collect", 0, NewSearch<CollectRecipeAISearch>},
                     {"Dropper", 1, NewSearch<DropTileAISearch>},
                     {"Coins", 2, NewSearch<CoinTileAISearch>},
                     {"Character", 3, NewSearch<CharacterAISearch>},
                     {"Auxiliar Panel", 4, NewSearch<AuxiliarPanelAISearch>},
                     {"Hidden", 5, NewSearch<HiddenTileAISearch>},
                     {"Illuminable", 6, NewSearch<IlluminableAISearch>},
                     {"QuickSand", 7, NewSearch<QuickSandAISearch>},
                     {"Blocker", 8, NewSearch<BlockerTileAISearch>},
                     {"Trigger", 9, NewSearch<TriggerTileAISearch>},
                     {"Basic", 10, NewSearch<NormalTileAISearch>},
                     {"Normal", 10, NewSearch<NormalTileAISearch>}};

struct GoalSearchRow {
  bool (*holdsFor)(const AbstractWinCondition&);
  std::unique_ptr<AbstractWinConditionAISearch> (*make)();
};

// Matches by dynamic_cast, so a row also accepts goals derived from Goal. A row for a derived goal
// must therefore stand before the row for its base.
template <class Goal, class Search>
constexpr GoalSearchRow SearchFor() {
  return {[](const AbstractWinCondition& goal) { return dynamic_cast<const Goal*>(&goal) != nullptr; },
          NewSearch<Search, AbstractWinConditionAISearch>};
}

// The first row that matches a goal wins.
constexpr GoalSearchRow GOAL_SEARCHES[]{
    // The final row accepts any AbstractWinCondition. It must stay last: earlier, it would hide
    // the rows after it, and without it GetWinConditionAISearch could dereference the end of the
    // table.
    SearchFor<DropWinCondition, DropperWinConidtionAISearch>(),
    SearchFor<WinDestroyTiles, DestroyTilesWinConditionAISearch>(),
    SearchFor<WinCollectTiles, CollectTilesWinConditionAISearch>(),
    SearchFor<WinIlluminablesOn, IlluminableWinConditionAISearch>(),
    SearchFor<WinFindSymbols, IlluminableWinConditionAISearch>(),
    SearchFor<QVBattleModeWinCondition, BattleModeWinConditionAISearch>(),
    SearchFor<AbstractWinCondition, ScoreWinConditionAISearch>(),
};

}  // namespace

void AISearchController::Describe(ClassDescription& is) { is.Named("AISearchController"); }

void AISearchController::WhenDestroyed() {
  // Clears the pointer only if it still refers to this object, so a controller created in the
  // meantime stays current.
  if (current == this) current = nullptr;
}

// ---- Managing the searches ----

std::optional<AISearchController::AISearchPriority> AISearchController::GetDefaultAISearch(
    std::string_view name) {
  for (const auto& row : DEFAULT_SEARCHES)
    if (row.name == name) return AISearchPriority{row.priority, row.make()};
  return {};
}

std::unique_ptr<AbstractWinConditionAISearch> AISearchController::GetWinConditionAISearch(
    AbstractWinCondition& goal) {
  auto search =
      std::ranges::find_if(GOAL_SEARCHES, [&](const auto& row) { return row.holdsFor(goal); })->make();
  search->Init(goal);
  return search;
}

void AISearchController::BoardLoaded() {
  const Match3Manager& engine = *Match3Manager::Instance();
  // Only the goal searches are rebuilt. Entries in priorityAISearch stay, including those added by
  // name before the board was loaded.
  winConditionsAISearch.clear();
  if (AbstractWinCondition* goals = engine.WinConditions())
    for (AbstractWinCondition* goal : goals->GetWinConditions())
      winConditionsAISearch.push_back(GetWinConditionAISearch(*goal));

  const TileTypeAsset& kinds = TileTypeAsset::Get();
  for (const Ref<SceneObject>& model : engine.BoardRenderer()->tileTemplates) {
    const auto* tile = model ? model->Find<AbstractTile>() : nullptr;
    // The type's own name comes first and its family second, so a type with a search of its own,
    // such as "QuickSand", doesn't start with the general one. TryToAdd also returns false for a
    // search that is already listed, in which case the family is tried as well.
    if (tile && !TryToAdd(kinds.GetNameByIndex(tile->tileType)))
      TryToAdd(kinds.GetTileFamily(tile->tileType));
  }
}

void AISearchController::AddLevelAISearch(std::string_view aiSearchName) { TryToAdd(aiSearchName); }

bool AISearchController::TryToAdd(std::string_view name) {
  std::optional<AISearchPriority> entry = GetDefaultAISearch(name);
  // The new search is needed for comparing classes. If its class is already listed, it is
  // destroyed on return.
  if (!entry || ExistAISearchInPriority(*entry->aiSearch)) return false;
  // Inserts behind entries of equal priority and keeps the list sorted, which GetDefaultTargets
  // relies on. With 2, 8 and 10 present, a 5 goes between 2 and 8.
  const auto place =
      std::ranges::upper_bound(priorityAISearch, entry->priority, {}, &AISearchPriority::priority);
  priorityAISearch.insert(place, std::move(*entry));
  return true;
}

std::vector<const AbstractAISearch*> AISearchController::GetLevelAISearchs() const {
  std::vector<const AbstractAISearch*> searches;
  for (const AISearchPriority& entry : priorityAISearch) searches.push_back(entry.aiSearch.get());
  return searches;
}

bool AISearchController::ExistAISearchInPriority(const AbstractAISearch& aiSearch) const {
  // Compares the dynamic classes, not the names or priorities, so two names for one class count as
  // the same search.
  return std::ranges::any_of(
      GetLevelAISearchs(), [&](const AbstractAISearch* known) { return typeid(*known) == typeid(aiSearch); });
}

// ---- Finding targets ----

std::vector<AbstractTile*> AISearchController::GetTargets() {
  // The order of the pieces carries over to the tiles, so the best target stays first.
  AbstractAISearch::Pieces pieces = GetTargetsByWinCondition();
  if (pieces.empty()) pieces = GetDefaultTargets();
  std::vector<AbstractTile*> tiles;
  for (const AbstractBoardPiece* piece : pieces) tiles.push_back(piece->Tile());
  return tiles;
}

AbstractAISearch::Pieces AISearchController::GetTargetsByWinCondition() {
  // Reset first, so that no picture from an earlier request remains when the default searches
  // supply the targets.
  targetGoalPicture = nullptr;
  for (const auto& search : winConditionsAISearch) {
    AbstractAISearch::Pieces pieces = search->GetCandidates();
    if (pieces.empty()) continue;
    // The best candidate alone decides the picture, even if later ones would count towards another
    // entry of the goal.
    targetGoalPicture = search->PictureFor(*pieces.front()->Tile());
    return pieces;
  }
  return {};
}

AbstractAISearch::Pieces AISearchController::GetDefaultTargets() const {
  for (const AbstractAISearch* search : GetLevelAISearchs())
    if (AbstractAISearch::Pieces pieces = search->GetCandidates(); !pieces.empty()) return pieces;
  // Plain tiles are the last resort, even if the level has no search for them in its list.
  return NormalTileAISearch().GetCandidates();
}

}  // namespace qv
