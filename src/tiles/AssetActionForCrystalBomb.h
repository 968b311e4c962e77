#pragma once

#include <memory>
#include <vector>

#include "data/catalogues/ActionTables.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// Candidate targets, grouped by rank.
using CandidateLists = std::vector<std::vector<AbstractTile*>>;

// Provides candidates that are specific to a level.
class AbstractCustomActionForCrystalBomb {
 public:
  virtual ~AbstractCustomActionForCrystalBomb() = default;
  virtual CandidateLists GetCustomTargets() const = 0;
};

// Gives certain tiles their own rank among the candidates that don't serve a goal. Each function returns the
// piece's tile, or null if it doesn't qualify.
class AbstractCustomSearchForCrystalBomb {
 public:
  virtual ~AbstractCustomSearchForCrystalBomb() = default;
  virtual AbstractTile* GetTilesBeforeBlockerTiles(const AbstractBoardPiece& piece) const = 0;
  virtual AbstractTile* GetTilesBeforeNormalTiles(const AbstractBoardPiece& piece) const = 0;
};

// Maps each kind of goal to the strategy that ranks a crystal bomb's candidates for it. A bomb that goes off
// doesn't use these strategies; it asks the level's ITargetSearch.
struct AssetActionForCrystalBomb : AssetActionForWinCondition {
  static void Describe(ClassDescription& is);

  std::unique_ptr<AbstractCustomActionForCrystalBomb> customAction;
  std::unique_ptr<AbstractCustomSearchForCrystalBomb> GenericCustomSearchAction;
};

}  // namespace qv
