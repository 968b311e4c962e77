#pragma once

#include "levelflow/targets/AbstractAISearch.h"
#include "platform/base/Event.h"

// The searches for what lies over, under and beside the tiles, and for the tiles that somebody counts.

namespace qv {

struct DestroyTilesPair;

// Rectangular cages, by the pieces of their invisible tiles.
class AuxiliarPanelAISearch : public AbstractAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "AuxiliarPanelAISearch"; }
};

// Characters that stand on the board.
class CharacterAISearch : public AbstractAISearch {
 public:
  // Each one that can still take a hit adds the piece on which it is hit.
  inline static Event<Pieces&> OnCharactersWanted;

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "CharacterAISearch"; }
  bool IsValidTarget(const AbstractBoardPiece* piece) const override;
};

// The floors over the buried symbol that is nearest to being free.
class HiddenTileAISearch : public AbstractAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "HiddenTileAISearch"; }
};

// Floors that have layers left.
class IlluminableAISearch : public AbstractAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "IlluminableAISearch"; }
  bool IsValidTarget(const AbstractBoardPiece* piece) const override;
};

// The tiles of which somebody still wants some, entry by entry. It is made for one request.
class DestroyTilePairAISearch : public AbstractAISearch {
 public:
  using Entries = std::vector<DestroyTilesPair*>;

  explicit DestroyTilePairAISearch(Entries entries) : destroyTilePairs(std::move(entries)) {}

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return NameWith("DestroyTilePairAISearch", destroyTilePairs); }

  // Such as "DestroyTilePairAISearch --> colour 2, MetalBlocker".
  static std::string NameWith(const char* name, const Entries& entries);

 private:
  Entries destroyTilePairs;
};

// What the level's characters collect.
class CollectRecipeAISearch : public AbstractAISearch {
 public:
  // Each character that collects tiles adds its entry.
  inline static Event<DestroyTilePairAISearch::Entries&> OnRecipesWanted;
  static DestroyTilePairAISearch::Entries Recipes();

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "CollectRecipeAISearch"; }
};

}  // namespace qv
