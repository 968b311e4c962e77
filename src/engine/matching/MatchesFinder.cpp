/*
 * Collects groups of matching tiles in three passes over the board: squares, columns, rows. Each
 * pass gathers candidates in batch, and CollectBatch turns a complete batch into a group and marks
 * its tiles. Afterwards, groups that lie within others are dropped and groups that share tiles are
 * merged. The passes also write each tile's matchCount, so the counts are reset before a search,
 * and again after it when undoing.
 */
#include "engine/matching/MatchesFinder.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"

namespace qv {

namespace {

using Group = MatchesFinder::Group;

// Indices into AbstractTile::matchCount, clockwise from the left.
constexpr std::size_t LEFT = 0, ABOVE = 1, RIGHT = 2, BELOW = 3;

AbstractTile* TileAt(const BoardData& board, int row, int column) {
  const AbstractBoardPiece* piece = board.At(row, column);
  return piece ? piece->Tile() : nullptr;
}

bool CanBeInSquare(const AbstractTile& tile) {
  return tile.CanBeMatched() && tile.canBeSquareMatched && !tile.isTriggerCombined;
}

bool Holds(const Group& group, const Ref<AbstractTile>& tile) {
  return std::find(group.begin(), group.end(), tile) != group.end();
}

void AddMissing(Group& group, const Ref<AbstractTile>& tile) {
  if (!Holds(group, tile)) group.push_back(tile);
}

bool ShareTiles(const Group& one, const Group& other) {
  return std::any_of(other.begin(), other.end(), [&](auto& tile) { return Holds(one, tile); });
}

bool LiesWithin(const Group& inner, const Group& outer) {
  return std::all_of(inner.begin(), inner.end(), [&](auto& tile) { return Holds(outer, tile); });
}

}  // namespace

bool MatchesFinder::FindMatches(const BoardData& board, bool undoing) {
  isUndoing = undoing;
  groups.clear();
  allTiles.clear();
  for (int row = 0; row < board.numRows; ++row)
    for (int column = 0; column < board.numColumns; ++column)
      if (AbstractTile* tile = TileAt(board, row, column)) tile->ResetMatchCountDirections();

  for (int row = 0; row + 1 < board.numRows; ++row)
    for (int column = 0; column + 1 < board.numColumns; ++column) FindSquareFrom(board, row, column);
  FindLines(board, true);
  FindLines(board, false);

  // This must come before merging. Merging can leave a smaller group whose tiles all lie in a
  // larger one, as in a U, and that group would be removed here.
  RemoveRedundantMatches();
  MergeSeparatedMatches();
  // The passes write matchCount even when undoing, so the counts of the collected tiles are
  // cleared again.
  if (isUndoing)
    for (const Ref<AbstractTile>& tile : allTiles) tile->ResetMatchCountDirections();
  const bool anyFound = !allTiles.empty();
  // Raised last, so that listeners see the merged groups. This also happens when undoing.
  if (anyFound) OnBoardMatchesFound(*this);
  return anyFound;
}

// The given cell is the top left corner of the square. Overlapping squares are collected
// separately: a block of 2 by 3 tiles gives two squares that share two tiles, and merging makes
// them one group of six.
void MatchesFinder::FindSquareFrom(const BoardData& board, int row, int column) {
  const AbstractTile* corner = TileAt(board, row, column);
  if (!corner || !corner->canHaveColor) return;
  batch.clear();
  // CollectSquare relies on this order: top left, top right, bottom left, bottom right. If a tile
  // doesn't fit, the partial batch is abandoned, and the next user of batch clears it.
  for (auto [down, right] : {std::pair(0, 0), std::pair(0, 1), std::pair(1, 0), std::pair(1, 1)}) {
    AbstractTile* tile = TileAt(board, row + down, column + right);
    if (!tile || !CanBeInSquare(*tile) || tile->tileColor != corner->tileColor) return;
    batch.push_back(tile);
  }
  CollectSquare();
}

void MatchesFinder::FindLines(const BoardData& board, bool isVertical) {
  const int lines = isVertical ? board.numColumns : board.numRows;
  const int length = isVertical ? board.numRows : board.numColumns;
  for (int line = 0; line < lines; ++line) {
    batch.clear();
    for (int i = 0; i < length; ++i) {
      const AbstractBoardPiece* piece = isVertical ? board.At(i, line) : board.At(line, i);
      // A shrinking board closes the gaps left by removed cells, so the tiles on both sides of a gap are
      // adjacent.
      if (piece) FollowLine(piece->Tile(), isVertical);
    }
    CollectLine(isVertical);
  }
}

// Extends the current run or ends it. The tile that ends a run can start the next one, so it is
// added after the batch is cleared. With three red tiles and then a blue one, the blue tile
// collects the three and becomes the first of a new batch.
void MatchesFinder::FollowLine(AbstractTile* tile, bool isVertical) {
  if (!batch.empty() && !batch.front()->IsMatchWith(tile)) {
    CollectLine(isVertical);
    batch.clear();
  }
  if (tile && tile->CanBeMatched()) batch.push_back(tile);
}

void MatchesFinder::CollectSquare() {
  const auto toward = [&](std::size_t tile, std::size_t side) {
    int& count = batch[tile]->matchCount[side];
    count = std::max(count, 1);
  };
  toward(0, RIGHT), toward(0, BELOW);
  toward(1, LEFT), toward(1, BELOW);
  toward(2, RIGHT), toward(2, ABOVE);
  toward(3, LEFT), toward(3, ABOVE);
  CollectBatch();
}

void MatchesFinder::CollectLine(bool isVertical) {
  if (batch.size() < 3) return;
  const int last = static_cast<int>(batch.size()) - 1;
  // In a row of four, last is 3, so the second tile (i = 1) has one matched tile on its left and
  // two on its right.
  for (int i = 0; i <= last; ++i) {
    auto& count = batch[static_cast<std::size_t>(i)]->matchCount;
    count[isVertical ? ABOVE : LEFT] = i;
    count[isVertical ? BELOW : RIGHT] = last - i;
  }
  CollectBatch();
}

void MatchesFinder::CollectBatch() {
  const Group group(batch.begin(), batch.end());
  for (AbstractTile* tile : batch) {
    if (!isUndoing) {
      tile->SetIsMatched(true);
      tile->cantBeTarget = true;
      // Adds to the list instead of replacing it, because a tile can be in several batches. The
      // tile where a row and a column of three cross ends up with five tiles, itself included.
      for (const Ref<AbstractTile>& other : group) AddMissing(tile->matchedWithTiles, other);
    }
    AddMissing(allTiles, tile);
  }
  groups.push_back(group);
}

void MatchesFinder::RemoveRedundantMatches() {
  // Compares with a copy, because erase_if moves the elements of groups while it runs.
  const std::vector<Group> all = groups;
  std::erase_if(groups, [&](const Group& group) {
    return std::any_of(all.begin(), all.end(),
                       [&](const Group& other) { return other != group && LiesWithin(group, other); });
  });
}

// Each group in turn absorbs the groups that share tiles with it, and grows in the process. An absorbed group
// doesn't absorb others. If two groups are only connected by a third one, like the arms of a U, both remain,
// because they were compared before they shared any tiles.
void MatchesFinder::MergeSeparatedMatches() {
  std::vector<bool> hasGrown(groups.size()), isAbsorbed(groups.size());
  std::vector<std::size_t> grown;
  for (std::size_t i = 0; i < groups.size(); ++i) {
    if (isAbsorbed[i]) continue;
    for (std::size_t j = 0; j < groups.size(); ++j) {
      if (i == j || !ShareTiles(groups[i], groups[j])) continue;
      for (const Ref<AbstractTile>& tile : groups[j]) AddMissing(groups[i], tile);
      // Group j has absorbed others itself, so its tiles are copied but it stays. In a U with
      // sides of three, the left arm absorbs the bottom row and has five tiles. The right arm then
      // takes over all seven, and both arms remain.
      if (hasGrown[j]) continue;
      hasGrown[i] = true;
      isAbsorbed[j] = true;
      grown.push_back(i);
    }
  }
  if (isUndoing) grown.clear();
  // Where merged groups overlap, the one handled last sets matchedWithTiles. In the U above, all
  // seven tiles get the group of seven.
  for (std::size_t i : grown)
    for (const Ref<AbstractTile>& tile : Group(groups[i])) tile->matchedWithTiles = groups[i];
  std::size_t place = 0;
  std::erase_if(groups, [&](const Group&) { return isAbsorbed[place++]; });
}

}  // namespace qv
