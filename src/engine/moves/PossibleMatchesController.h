#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatch.h"

namespace qv {

class AbstractPossibleMatchFinder;
struct AssetPossibleMatchesFinder;

// Finds the moves that the player has on the active board.
class PossibleMatchesController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  PossibleMatchesController();
  ~PossibleMatchesController() override;
  void InitComponent() override;

  // The kinds of moves to look for, most important first. If null, all kinds are used.
  const AssetPossibleMatchesFinder* assetPossibleMatchesFinder = nullptr;

  // Returns every move, piece by piece. With removeRedundantMatches, returns only the largest of several
  // matches for the same swap.
  std::vector<PossibleMatch> FindPossibleMatches(bool removeRedundantMatches = true) const;
  bool IsThereFirstPossibleMatch() const;
  // Return a move of the most important kind available. The first function takes it from the first piece that
  // has such a move, the second from a random piece. With checkLinearsFirst, plain lines come before all
  // other kinds.
  std::optional<PossibleMatch> FindFirstPossibleMatch(bool checkLinearsFirst = false) const;
  std::optional<PossibleMatch> FindOneRandomPossibleMatch(bool checkLinearsFirst = false) const;
  // Return one entry for each kind of move, in order. The first function returns all moves of the kind, the
  // second a random one or nullopt.
  std::vector<std::vector<PossibleMatch>> FindPossibleMatchesSeparatedByType() const;
  std::vector<std::optional<PossibleMatch>> FindFirstPossibleMatchSeparatedByType() const;

  // Restricts the search to these kinds of move, in this order, given by class name. Kinds that the level
  // does not use are ignored.
  void ModifyTemporarillyPossibleMatchedFinderPriorities(const std::vector<std::string>& orderedByName);

 private:
  void UseFinders(const std::vector<std::string>& names);
  std::vector<const AbstractPossibleMatchFinder*> FindersInOrder(bool linearsFirst) const;

  std::vector<std::string> originalPossibleMatchesFinders;
  std::vector<std::unique_ptr<AbstractPossibleMatchFinder>> possibleMatchesFinders;
};

}  // namespace qv
