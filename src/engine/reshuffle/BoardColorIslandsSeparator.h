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

// A level may give the parts of its board different colours. This divides a board into islands, each with the
// rule entries that decide its colours, so that tiles which are recoloured or moved by a reshuffle are still
// such as the level could have brought there.
class BoardColorIslandsSeparator {
 public:
  using Pieces = std::vector<Ref<Match3BoardPiece>>;

  // Pieces belong together if their first tiles came by rules for the same colours, wherever they lie.
  void CreateIslandsFromInitialSpawnRules(const BoardData& board);
  // Pieces belong together if their tiles come from spawners of the same colours.
  void CreateIslandsFromSpawners(const BoardData& board, const Pieces& spawners);

  // The entries of a piece's island; none for a piece that lies in no island.
  const std::vector<RuleEntry>& GetBoardPieceAvailableRuleEntries(const Match3BoardPiece& piece) const;
  bool AreBoardPiecesInSameIsland(const Match3BoardPiece& one, const Match3BoardPiece& other) const;
  // These pieces by their islands, with an entry for every island. If the islands are dirty, they are first
  // made anew from the spawners.
  std::map<std::size_t, Pieces> GetBoardPiecesToReshuffleByColorIsland(const Pieces& pieces,
                                                                       const BoardData& board,
                                                                       const Pieces& spawners);
  // For whoever changes a spawner's rules: the islands are dirty if it no longer brings its piece's colours.
  void CheckIfColorSignatureHasChangedForBoardPiece(const Match3BoardPiece& piece,
                                                    const AbstractTileSpawner& spawner);
  // They may not be those that the spawners would give now.
  bool IsDirty() const { return isDirty; }
  // Each island's colours and pieces, then each piece's colours.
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
