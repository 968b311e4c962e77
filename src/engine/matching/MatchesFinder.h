#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class BoardData;

// Finds the matches on a board: squares of four, and lines of three or more tiles of one colour. Groups that
// share tiles are merged. Stores in each matched tile how many matched tiles are on each side of it, which
// determines the power tiles to create.
class MatchesFinder {
 public:
  using Group = std::vector<Ref<AbstractTile>>;

  // Raised when a search has found matches.
  inline static Event<MatchesFinder&> OnBoardMatchesFound;

  // Searches the whole board. If isUndoing is true, only finds the groups and does not mark their tiles as
  // matched.
  bool FindMatches(const BoardData& board, bool isUndoing = false);

  // The result of the last search: the groups, and each of their tiles once. Squares come first, then columns
  // from the left, then rows from the top.
  const std::vector<Group>& Groups() const { return groups; }
  const Group& AllTiles() const { return allTiles; }

 private:
  void FindSquareFrom(const BoardData& board, int row, int column);
  void FindLines(const BoardData& board, bool isVertical);
  void FollowLine(AbstractTile* tile, bool isVertical);
  void CollectSquare();
  void CollectLine(bool isVertical);
  void CollectBatch();
  void RemoveRedundantMatches();
  void MergeSeparatedMatches();

  bool isUndoing = false;
  std::vector<Group> groups;
  Group allTiles;
  std::vector<AbstractTile*> batch;  // the tiles of the square or line that is being examined
};

}  // namespace qv
