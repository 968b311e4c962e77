#pragma once

#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "board/BoardCoord.h"
#include "board/spawning/TileSpawnRule.h"

namespace qv {

class AbstractTileSpawner;
class BoardData;
class Match3BoardPiece;

// A level may use different colours in different areas of its board. This class divides a board into islands,
// each with the rule entries that determine its colours. This way, a reshuffle only gives a cell colours that
// the level could have produced there.
class BoardColorIslandsSeparator {
 public:
  using Pieces = std::vector<Ref<Match3BoardPiece>>;

  // Groups the pieces by the colours in the spawn rules of their initial tiles, regardless of their
  // positions.
  void CreateIslandsFromInitialSpawnRules(const BoardData& board);
  // Groups the pieces whose tiles come from spawners with the same colours.
  void CreateIslandsFromSpawners(const BoardData& board, const Pieces& spawners);

  // Returns the rule entries of the piece's island, or an empty list if it is in none.
  const std::vector<RuleEntry>& GetBoardPieceAvailableRuleEntries(const Match3BoardPiece& piece) const;
  bool AreBoardPiecesInSameIsland(const Match3BoardPiece& one, const Match3BoardPiece& other) const;
  // Groups the pieces by island, with an entry for every island. If the islands are dirty, recreates them
  // from the spawners first.
  std::map<std::size_t, Pieces> GetBoardPiecesToReshuffleByColorIsland(const Pieces& pieces,
                                                                       const BoardData& board,
                                                                       const Pieces& spawners);
  // Call this after changing a spawner's rules. Marks the islands as dirty if the spawner no longer produces
  // the colours of its piece.
  void CheckIfColorSignatureHasChangedForBoardPiece(const Match3BoardPiece& piece,
                                                    const AbstractTileSpawner& spawner);
  // Whether the islands may be out of date with the spawners' current rules.
  bool IsDirty() const { return isDirty; }
  // Prints the colours and pieces of each island, then the colours of each piece.
  std::string ToString() const;

 private:
  using Signature = std::vector<RuleEntry>;

  void Clear();
  std::optional<std::size_t> FindIsland(const Signature& entries) const;
  std::size_t IslandOf(const Signature& entries);
  void AddSpawner(const Match3BoardPiece& spawner);
  bool HasTileWithoutIsland(const BoardData& board) const;

  std::vector<Signature> islandsSignatures;
  std::unordered_map<BoardCoord, std::size_t> pieceIslandPairs;
  bool isDirty = false;
};

}  // namespace qv
