#pragma once

#include "levelflow/targets/BoardSearches.h"
#include "levelflow/targets/TileSearches.h"
#include "platform/object/Ref.h"

// The searches that stand for one goal of a board.

namespace qv {

class AbstractTile;
class AbstractWinCondition;
class Sprite;

class AbstractWinConditionAISearch : public AbstractAISearch {
 public:
  void Init(AbstractWinCondition& goal);

  Pieces GetCandidates() const final;
  // What the goal's counter shows that a hit on this tile serves, or null.
  const Sprite* PictureFor(const AbstractTile& target) const;

 protected:
  virtual Pieces GetWinConditionCandidates() const = 0;
  // Of a goal about tiles.
  DestroyTilePairAISearch::Entries Entries() const;

  Ref<AbstractWinCondition> winCondition;
};

// The pieces of the side that is not to move, or else those of nobody; from the upper left.
class BattleModeWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override { return "BattleModeWinConditionAISearch"; }

 protected:
  Pieces GetWinConditionCandidates() const override;
};

// For each entry that is still open, what helps with tiles of its family: the tiles themselves, or those
// under coins and drops.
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

// Any ordinary tile: for the score, and for goals that have no search of their own.
class ScoreWinConditionAISearch : public AbstractWinConditionAISearch {
 public:
  std::string GetTypeName() const override { return "ScoreWinConditionAISearch"; }

 protected:
  Pieces GetWinConditionCandidates() const override { return NormalTileAISearch().GetCandidates(); }
};

}  // namespace qv
