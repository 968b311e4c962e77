#pragma once

#include <optional>

#include "engine/matching/MatchesFinder.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

class AbstractBoardPiece;

// A power tile to be created in place of a matched tile.
struct SpawnAction {
  int type = -1;
  Ref<AbstractTile> tile;
  bool isCreatedByUser = false;
};

// Recognises one shape of match and chooses the power tile that it earns. The shape is derived from
// AbstractTile::matchCount, the number of matching tiles on each side of a tile.
class AbstractActionForCombinations {
 public:
  using Match = MatchesFinder::Group;
  virtual ~AbstractActionForCombinations() = default;

  virtual std::optional<SpawnAction> CheckCombination(const Match& match) const = 0;

 protected:
  // Returns the tile that came to rest last, ignoring blockers. If no tile has moved, returns the one that
  // the player touched. Returns null if there is no suitable tile.
  static AbstractTile* ChooseTileWhichLastMoved(const Match& match);
  static bool MatchHasTileTappedByUser(const Match& match);
  static bool PieceHasTileInMatch(const AbstractBoardPiece& piece, const Match& match);
  // Returns the tile that the power tile would replace. After a swap by the player, it can be any tile of the
  // match, otherwise only one that is part of the shape.
  template <class Test>
  static AbstractTile* ChooseTile(const Match& match, Test isPartOfShape);
};

// A line of five earns a colour bomb.
class SpawnColorBomb : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

// A row that crosses a column earns a bomb.
class SpawnBomb : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

// A line of four earns a line tile that clears the perpendicular line.
class SpawnDirectionalDestroy : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

// A square earns a crystal bomb.
class SpawnCrystalBomb : public AbstractActionForCombinations {
 public:
  static void Describe(ClassDescription& is);
  std::optional<SpawnAction> CheckCombination(const Match& match) const override;
};

}  // namespace qv
