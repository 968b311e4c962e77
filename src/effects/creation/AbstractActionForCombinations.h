#pragma once

#include <optional>

#include "engine/matching/MatchesFinder.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

class AbstractBoardPiece;

// A power tile that is to appear where a matched tile goes.
struct SpawnAction {
  int type = -1;
  Ref<AbstractTile> tile;
  bool isCreatedByUser = false;
};

// Knows one shape of match and the power tile that it earns. The shape is read from how many tiles of the
// same run lie on each side of a matched tile.
class AbstractActionForCombinations {
 public:
  using Match = MatchesFinder::Group;
  virtual ~AbstractActionForCombinations() = default;

  virtual std::optional<SpawnAction> CheckCombination(const Match& match) const = 0;

 protected:
  // The tile that came to rest last; blockers do not count. Where none has moved, the one that the player
  // touched. Null if there is none.
  static AbstractTile* ChooseTileWhichLastMoved(const Match& match);
  static bool MatchHasTileTappedByUser(const Match& match);
  static bool PieceHasTileInMatch(const AbstractBoardPiece& piece, const Match& match);
  // The tile in whose place the power tile would appear: after the player's swap any tile of the match, else
  // only one of those that make up the shape.
  template <class Test>
  static AbstractTile* ChooseTile(const Match& match, Test isPartOfShape);
};

// A line of five: a colour bomb.
class SpawnColorBomb : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

// A row that crosses a column: a bomb.
class SpawnBomb : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

// A line of four: a tile that destroys the line across it.
class SpawnDirectionalDestroy : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

// A square: a crystal bomb.
class SpawnCrystalBomb : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

}  // namespace qv
