#pragma once

#include <memory>
#include <vector>

#include "data/catalogues/ActionTables.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// Tiles that are worth a hit, rank by rank.
using CandidateLists = std::vector<std::vector<AbstractTile*>>;

// Candidates of a level's own.
class AbstractCustomActionForCrystalBomb {
 public:
  virtual ~AbstractCustomActionForCrystalBomb() = default;
  virtual CandidateLists GetCustomTargets() const = 0;
};

// Gives some tiles a rank of their own among those that serve no goal. Each answers the piece's tile or null.
class AbstractCustomSearchForCrystalBomb {
 public:
  virtual ~AbstractCustomSearchForCrystalBomb() = default;
  virtual AbstractTile* GetTilesBeforeBlockerTiles(const AbstractBoardPiece& piece) const = 0;
  virtual AbstractTile* GetTilesBeforeNormalTiles(const AbstractBoardPiece& piece) const = 0;
};

// Which strategy ranks a crystal bomb's candidates for which goal. A bomb that goes off does not ask them: it
// follows the level's target search.
struct AssetActionForCrystalBomb : AssetActionForWinCondition {
  static void Describe(ClassDescription& is);

  std::unique_ptr<AbstractCustomActionForCrystalBomb> customAction;
  std::unique_ptr<AbstractCustomSearchForCrystalBomb> GenericCustomSearchAction;
};

}  // namespace qv
