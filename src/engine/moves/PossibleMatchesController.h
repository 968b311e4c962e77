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

// Knows which moves the player has on the board that is played.
class PossibleMatchesController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  PossibleMatchesController();
  ~PossibleMatchesController() override;
  void InitComponent() override;

  // Which kinds of move are looked for, the most important one first; all kinds if there is no such table.
  const AssetPossibleMatchesFinder* assetPossibleMatchesFinder = nullptr;

  // Every move, piece by piece. Of several for one swap only the largest, unless all are wanted.
  std::vector<PossibleMatch> FindPossibleMatches(bool removeRedundantMatches = true) const;
  bool IsThereFirstPossibleMatch() const;
  // A move of the most important kind that the board has: of the first piece that has one, or of any. Plain
  // lines may be put before all other kinds.
  std::optional<PossibleMatch> FindFirstPossibleMatch(bool checkLinearsFirst = false) const;
  std::optional<PossibleMatch> FindOneRandomPossibleMatch(bool checkLinearsFirst = false) const;
  // For each kind in its order: all of its moves, or any one.
  std::vector<std::vector<PossibleMatch>> FindPossibleMatchesSeparatedByType() const;
  std::vector<std::optional<PossibleMatch>> FindFirstPossibleMatchSeparatedByType() const;

  // Looks only for these of the level's kinds of move from now on, in this order. They go by their classes.
  void ModifyTemporarillyPossibleMatchedFinderPriorities(const std::vector<std::string>& orderedByName);

 private:
  void UseFinders(const std::vector<std::string>& names);
  std::vector<const AbstractPossibleMatchFinder*> FindersInOrder(bool linearsFirst) const;

  std::vector<std::string> originalPossibleMatchesFinders;
  std::vector<std::unique_ptr<AbstractPossibleMatchFinder>> possibleMatchesFinders;
};

}  // namespace qv
