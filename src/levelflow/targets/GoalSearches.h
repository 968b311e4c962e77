#pragma once

#include "levelflow/targets/BoardSearches.h"
#include "levelflow/targets/TileSearches.h"
#include "platform/object/Ref.h"

// Searches for targets that help with one goal of a board.

namespace qv {

class AbstractTile;
class AbstractWinCondition;
class Sprite;

class AbstractWinConditionAISearch : public AbstractAISearch {
 public:
  void Init(AbstractWinCondition& goal);

  Pieces GetCandidates() const final;
  // Returns the picture on the goal's counter to which a hit on this tile contributes, or null.
  const Sprite* PictureFor(const AbstractTile& target) const;

 protected:
  virtual Pieces GetWinConditionCandidates() const = 0;
  // Returns the goal's list of tiles to count. The list is empty if the goal isn't about tiles.
  DestroyTilePairAISearch::Entries Entries() const;

  Ref<AbstractWinCondition> winCondition;
};

// Finds the pieces owned by the opponent of the side whose turn it is. If there are none, finds pieces
// without an owner. The results are ordered from the top left.
class BattleModeWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override { return "BattleModeWinConditionAISearch"; }

 protected:
  Pieces GetWinConditionCandidates() const override;
};

// For each type of tile that the goal still needs, runs the search that belongs to the type's family. This
// finds the tiles themselves or, for coins and drop tiles, the tiles below them.
class CollectTilesWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override;

 protected:
  Pieces GetWinConditionCandidates() const override;
};

class DestroyTilesWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override;

 protected:
  Pieces GetWinConditionCandidates() const override {
    return DestroyTilePairAISearch(Entries()).GetCandidates();
  }
};

class DropperWinConidtionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override { return "DropperWinConidtionAISearch"; }

 protected:
  Pieces GetWinConditionCandidates() const override { return DropTileAISearch().GetCandidates(); }
};

class IlluminableWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override { return "IlluminableWinConditionAISearch"; }

 protected:
  Pieces GetWinConditionCandidates() const override { return IlluminableAISearch().GetCandidates(); }
};

// Finds ordinary tiles. Used for score goals, and for goals without a search of their own.
class ScoreWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override { return "ScoreWinConditionAISearch"; }

 protected:
  Pieces GetWinConditionCandidates() const override { return NormalTileAISearch().GetCandidates(); }
};

}  // namespace qv
