#pragma once

#include "engine/moves/AbstractPossibleMatchFinder.h"

namespace qv {

class ClassDescription;

// Finds the best swap for a colour bomb: the one with the adjacent tile whose colour is most common on the
// board.
class PossibleColorBombWithNormalMatchesFinder : public AbstractPossibleMatchFinder {
 public:
  static void Describe(ClassDescription& is);

  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const override;
};

// Finds swaps of two adjacent power tiles, except for colour bombs.
class PossibleTriggerWithTriggerMatchesFinder : public AbstractPossibleMatchFinder {
 public:
  static void Describe(ClassDescription& is);

  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const override;
};

}  // namespace qv
