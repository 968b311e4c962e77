#include "engine/moves/PossibleMatchesController.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/ActionTables.h"
#include "engine/moves/AbstractPossibleMatchFinder.h"
#include "platform/describe/Describe.h"
#include "platform/describe/Family.h"
#include "platform/object/World.h"

namespace qv {

namespace {

bool IsPartOf(const PossibleMatch& move, const PossibleMatch& other) {
  return move.toMoveTile == other.toMoveTile && move.directionToMove == other.directionToMove &&
         move.matcheableTiles.size() < other.matcheableTiles.size();
}

}  // namespace

void PossibleMatchesController::Describe(ClassDescription& is) {
  is.Named("PossibleMatchesController");
  is.Field("assetPossibleMatchesFinder", &PossibleMatchesController::assetPossibleMatchesFinder);
}

PossibleMatchesController::PossibleMatchesController() = default;
PossibleMatchesController::~PossibleMatchesController() = default;

// ---- Kinds of move ----

void PossibleMatchesController::InitComponent() {
  originalPossibleMatchesFinders.clear();
  if (assetPossibleMatchesFinder)
    for (const SimpleAction& kind : assetPossibleMatchesFinder->simpleActions)
      originalPossibleMatchesFinders.push_back(kind.action);
  else
    originalPossibleMatchesFinders = Family<AbstractPossibleMatchFinder>::All().Names();
  UseFinders(originalPossibleMatchesFinders);
}

void PossibleMatchesController::ModifyTemporarillyPossibleMatchedFinderPriorities(
    const std::vector<std::string>& orderedByName) {
  std::vector<std::string> names = orderedByName;
  std::erase_if(names, [this](const std::string& name) {
    return std::ranges::count(originalPossibleMatchesFinders, name) == 0;
  });
  UseFinders(names);
}

void PossibleMatchesController::UseFinders(const std::vector<std::string>& names) {
  possibleMatchesFinders.clear();
  for (const std::string& name : names) {
    if (auto finder = Family<AbstractPossibleMatchFinder>::All().Create(name))
      possibleMatchesFinders.push_back(std::move(finder));
    else
      LogError("[PossibleMatchesController] there is no kind of move called {}", name);
  }
}

// ---- Searching ----

std::vector<const Match3BoardPiece*> PossibleMatchesController::PiecesWithTile() const {
  std::vector<const Match3BoardPiece*> pieces;
  const BoardData* board = Match3Manager::Instance()->GetBoardData();
  if (!board) return pieces;
  pieces.reserve(static_cast<std::size_t>(board->numRows * board->numColumns));
  for (int row = 0; row < board->numRows; ++row)
    for (int column = 0; column < board->numColumns; ++column) {
      const auto* piece = dynamic_cast<const Match3BoardPiece*>(board->At(row, column));
      if (piece && piece->Tile() && !piece->IsEmpty()) pieces.push_back(piece);
    }
  return pieces;
}

std::vector<PossibleMatch> PossibleMatchesController::FindPossibleMatches() const {
  std::vector<PossibleMatch> all, largest;
  for (const Match3BoardPiece* piece : PiecesWithTile())
    for (const auto& finder : possibleMatchesFinders) finder->FindPossibleMatches(*piece, all);
  std::ranges::copy_if(all, std::back_inserter(largest), [&](const PossibleMatch& move) {
    return std::ranges::none_of(all, [&](const PossibleMatch& other) { return IsPartOf(move, other); });
  });
  return largest;
}

bool PossibleMatchesController::IsThereFirstPossibleMatch() const {
  const auto pieces = PiecesWithTile();
  std::vector<PossibleMatch> found;
  for (const auto& finder : possibleMatchesFinders)
    for (const Match3BoardPiece* piece : pieces) {
      finder->FindPossibleMatches(*piece, found);
      if (!found.empty()) return true;
    }
  return false;
}

std::optional<PossibleMatch> PossibleMatchesController::FindOneRandomPossibleMatch() const {
  // A hint changes nothing in the game.
  const auto pickFrom = [&random = GetWorld().looks](const auto& all) {
    return static_cast<std::size_t>(random.Range(0, static_cast<int>(all.size())));
  };
  const auto pieces = PiecesWithTile();
  std::vector<PossibleMatch> found;
  for (const auto& finder : possibleMatchesFinders)
    for (auto toTry = pieces; !toTry.empty(); toTry.pop_back()) {
      std::swap(toTry[pickFrom(toTry)], toTry.back());
      finder->FindPossibleMatches(*toTry.back(), found);
      if (!found.empty()) return found[pickFrom(found)];
    }
  return std::nullopt;
}

}  // namespace qv
