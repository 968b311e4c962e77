#pragma once

#include "engine/moves/AbstractPossibleMatchFinder.h"

namespace qv {

class ClassDescription;

// A colour bomb that is swapped with a coloured tile beside it: the one whose colour is the most common.
class PossibleColorBombWithNormalMatchesFinder : public AbstractPossibleMatchFinder {
 public:
  static void Describe(ClassDescription& is);

  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const override;
};

// Two power tiles that are swapped with each other.
class PossibleTriggerWithTriggerMatchesFinder : public AbstractPossibleMatchFinder {
 public:
  static void Describe(ClassDescription& is);

  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const override;
};

}  // namespace qv
