#pragma once

#include <unordered_map>
#include <vector>

#include "board/BoardCoord.h"
#include "board/spawning/TileSpawnRule.h"

namespace qv {

class BoardData;
class Match3BoardPiece;

// A level may give the parts of its board different colours. This divides a board into islands, each with the
// rule entries that decide its colours, so that tiles which are recoloured or moved by a reshuffle are still
// such as the level could have brought there.
class BoardColorIslandsSeparator {
 public:
  // Pieces belong together if their first tiles came by rules for the same colours, wherever they lie.
  void CreateIslandsFromInitialSpawnRules(const BoardData& board);
  // Pieces belong together if their tiles come from spawners of the same colours.
  void CreateIslandsFromSpawners(const BoardData& board, const std::vector<Ref<Match3BoardPiece>>& spawners);

  // The entries of a piece's island; none for a piece that lies in no island.
  const std::vector<RuleEntry>& GetBoardPieceAvailableRuleEntries(const Match3BoardPiece& piece) const;
  bool AreBoardPiecesInSameIsland(const Match3BoardPiece& one, const Match3BoardPiece& other) const;

 private:
  using Signature = std::vector<RuleEntry>;

  void Clear();
  std::size_t IslandOf(const Signature& entries);
  void AddSpawner(const Match3BoardPiece& spawner);
  bool HasTileWithoutIsland(const BoardData& board) const;

  std::vector<Signature> islandsSignatures;
  std::unordered_map<BoardCoord, std::size_t> pieceIslandPairs;
};

}  // namespace qv
