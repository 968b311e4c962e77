#pragma once

#include "engine/moves/AbstractPossibleMatchFinder.h"

namespace qv {

class ClassDescription;

// A swap of a colour bomb with an adjacent coloured tile. Chooses the tile with the most common colour.
class PossibleColorBombWithNormalMatchesFinder : public AbstractPossibleMatchFinder {
 public:
  static void Describe(ClassDescription& is);

  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const override;
};

// A swap of two power tiles.
class PossibleTriggerWithTriggerMatchesFinder : public AbstractPossibleMatchFinder {
 public:
  static void Describe(ClassDescription& is);

  void FindPossibleMatches(const Match3BoardPiece& piece,
                           std::vector<PossibleMatch>& possibleMatches) const override;
};

}  // namespace qv
