#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class BoardData;

// Finds what matches on a board: squares of four and lines of three or more of one colour. Groups that share
// tiles become one. Each matched tile is told how many lie on each side of it, from which the power tiles are
// decided.
class MatchesFinder {
 public:
  using Group = std::vector<Ref<AbstractTile>>;

  // A search has found something.
  inline static Event<MatchesFinder&> OnBoardMatchesFound;

  // Searches the whole board. When undoing, it only finds the groups and leaves no mark on their tiles.
  bool FindMatches(const BoardData& board, bool isUndoing = false);

  // What the last search found: the groups, and every tile of them once. Squares come first, then columns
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
  std::vector<AbstractTile*> batch;  // the square or the line that is being followed
};

}  // namespace qv
