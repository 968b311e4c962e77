#pragma once

#include "levelflow/targets/AbstractAISearch.h"
#include "platform/base/Event.h"

// Searches for cages, characters and floors, and for tiles that are counted by a goal or a character.

namespace qv {

struct DestroyTilesPair;

// Finds rectangular cages. Returns the pieces of their invisible tiles.
class AuxiliarPanelAISearch : public AbstractAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "AuxiliarPanelAISearch"; }
};

// Finds characters on the board.
class CharacterAISearch : public AbstractAISearch {
 public:
  // Raised to collect the targets. Each character that can still be hit adds the piece where it can be hit.
  inline static Event<Pieces&> OnCharactersWanted;

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "CharacterAISearch"; }
  bool IsValidTarget(const AbstractBoardPiece* piece) const override;
};

// Finds the floor pieces above the buried symbol that is closest to being uncovered.
class HiddenTileAISearch : public AbstractAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "HiddenTileAISearch"; }
};

// Finds floor pieces with layers left.
class IlluminableAISearch : public AbstractAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "IlluminableAISearch"; }
  bool IsValidTarget(const AbstractBoardPiece* piece) const override;
};

// Finds the tiles that the given entries still need, one entry after another. Create a new instance for each
// request.
class DestroyTilePairAISearch : public AbstractAISearch {
 public:
  using Entries = std::vector<DestroyTilesPair*>;

  explicit DestroyTilePairAISearch(Entries entries) : destroyTilePairs(std::move(entries)) {}

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return NameWith("DestroyTilePairAISearch", destroyTilePairs); }

  // Returns a name such as "DestroyTilePairAISearch --> colour 2, MetalBlocker".
  static std::string NameWith(const char* name, const Entries& entries);

 private:
  Entries destroyTilePairs;
};

// Finds the tiles that the level's characters collect.
class CollectRecipeAISearch : public AbstractAISearch {
 public:
  // Raised to collect the entries. Each character that collects tiles adds its own.
  inline static Event<DestroyTilePairAISearch::Entries&> OnRecipesWanted;
  static DestroyTilePairAISearch::Entries Recipes();

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "CollectRecipeAISearch"; }
};

}  // namespace qv
