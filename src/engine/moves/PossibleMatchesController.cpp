/*
 * Answers what moves the board offers by asking an ordered list of finders, one for each kind of
 * move. InitComponent must run first, because the list is empty until UseFinders has created the
 * finders by class name. The order of the list is the priority in the searches for a single move,
 * and the order of the entries in the searches separated by type. The names chosen at the start
 * are kept apart from the finders, so that the priorities can be changed later without losing the
 * level's choice.
 */
#include "engine/moves/PossibleMatchesController.h"

#include <algorithm>

#include "data/catalogues/ActionTables.h"
#include "engine/moves/PossibleShapeFinders.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Compares only the swap and the number of tiles, not the tiles themselves. For one swap, a match
// of 3 is part of a match of 5, but two matches of 4 are not part of each other, so both stay.
bool IsPartOf(const PossibleMatch& move, const PossibleMatch& other) {
  return move.toMoveTile == other.toMoveTile && move.directionToMove == other.directionToMove &&
         move.matcheableTiles.size() < other.matcheableTiles.size();
}

}  // namespace

void PossibleMatchesController::Describe(ClassDescription& is) {
  is.Named("PossibleMatchesController");
  is.Field("assetPossibleMatchesFinder", &PossibleMatchesController::assetPossibleMatchesFinder);
}

// Defined here because the header only declares AbstractPossibleMatchFinder, and the unique_ptrs
// need the complete type to destroy their finders.
PossibleMatchesController::PossibleMatchesController() = default;
PossibleMatchesController::~PossibleMatchesController() = default;

// ---- Kinds of move ----

void PossibleMatchesController::InitComponent() {
  originalPossibleMatchesFinders.clear();
  if (assetPossibleMatchesFinder)
    for (const SimpleAction& kind : assetPossibleMatchesFinder->simpleActions)
      originalPossibleMatchesFinders.push_back(kind.action);
  else
    originalPossibleMatchesFinders = ClassRegistry<AbstractPossibleMatchFinder>::All().Names();
  UseFinders(originalPossibleMatchesFinders);
}

void PossibleMatchesController::ModifyTemporarillyPossibleMatchedFinderPriorities(
    const std::vector<std::string>& orderedByName) {
  std::vector<std::string> names = orderedByName;
  // Filters by the original names, not the current finders, so a later call can bring back kinds
  // that an earlier one left out. If no name remains, the searches find nothing.
  std::erase_if(names, [this](const std::string& name) {
    return std::ranges::count(originalPossibleMatchesFinders, name) == 0;
  });
  UseFinders(names);
}

void PossibleMatchesController::UseFinders(const std::vector<std::string>& names) {
  possibleMatchesFinders.clear();
  for (const std::string& name : names) {
    // An unknown name is skipped and leaves no gap, so the entries of the separated results follow
    // the finders created, not the names given.
    if (auto finder = ClassRegistry<AbstractPossibleMatchFinder>::All().Create(name))
      possibleMatchesFinders.push_back(std::move(finder));
    else
      LogError("[PossibleMatchesController] unknown type of move {}", name);
  }
}

// ---- Searching ----

std::vector<PossibleMatch> PossibleMatchesController::FindPossibleMatches(bool removeRedundantMatches) const {
  std::vector<PossibleMatch> all, largest;
  for (const Match3BoardPiece* piece : AbstractPossibleMatchFinder::PiecesWithTile())
    for (const auto& finder : possibleMatchesFinders) finder->FindPossibleMatches(*piece, all);
  if (!removeRedundantMatches) return all;
  // A move is also compared with itself, which is harmless because its size is not less than its
  // own.
  std::ranges::copy_if(all, std::back_inserter(largest), [&](const PossibleMatch& move) {
    return std::ranges::none_of(all, [&](const PossibleMatch& other) { return IsPartOf(move, other); });
  });
  return largest;
}

bool PossibleMatchesController::IsThereFirstPossibleMatch() const {
  return std::ranges::any_of(possibleMatchesFinders, &AbstractPossibleMatchFinder::IsThereFirstPossibleMatch);
}

std::optional<PossibleMatch> PossibleMatchesController::FindFirstPossibleMatch(bool checkLinearsFirst) const {
  for (const AbstractPossibleMatchFinder* finder : FindersInOrder(checkLinearsFirst))
    if (auto move = finder->FindFirstPossibleMatch()) return move;
  return std::nullopt;
}

std::optional<PossibleMatch> PossibleMatchesController::FindOneRandomPossibleMatch(
    bool checkLinearsFirst) const {
  // Chance decides only within a kind. A later finder is asked only if all earlier ones found
  // nothing.
  for (const AbstractPossibleMatchFinder* finder : FindersInOrder(checkLinearsFirst))
    if (auto move = finder->FindOneRandomPossibleMatch()) return move;
  return std::nullopt;
}

std::vector<std::vector<PossibleMatch>> PossibleMatchesController::FindPossibleMatchesSeparatedByType()
    const {
  std::vector<std::vector<PossibleMatch>> byKind;
  // A kind without moves still adds an empty list, which keeps each index in step with its finder.
  for (const auto& finder : possibleMatchesFinders) byKind.push_back(finder->GetPossibleMatches());
  return byKind;
}

std::vector<std::optional<PossibleMatch>> PossibleMatchesController::FindFirstPossibleMatchSeparatedByType()
    const {
  std::vector<std::optional<PossibleMatch>> byKind;
  for (const auto& finder : possibleMatchesFinders) byKind.push_back(finder->FindOneRandomPossibleMatch());
  return byKind;
}

// The pointers are borrowed from possibleMatchesFinders and become invalid when UseFinders runs
// again.
std::vector<const AbstractPossibleMatchFinder*> PossibleMatchesController::FindersInOrder(
    bool linearsFirst) const {
  std::vector<const AbstractPossibleMatchFinder*> finders;
  for (const auto& finder : possibleMatchesFinders) finders.push_back(finder.get());
  // The partition is stable, so the rest keep their priority: square, linear, half cross becomes
  // linear, square, half cross.
  if (linearsFirst)
    std::ranges::stable_partition(finders, [](const AbstractPossibleMatchFinder* finder) {
      return dynamic_cast<const PossibleLinearMatchesFinder*>(finder) != nullptr;
    });
  return finders;
}

}  // namespace qv
