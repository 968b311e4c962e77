/*
 * Works out which cells the worm passes and which of them belong together when tiles fall again.
 * RichestColumn chooses a straight path, and CalculateDropClusters splits a path into its vertical
 * runs. CalculateAndReturnPath instead walks from neighbour to neighbour, with the index functions
 * and SwitchDir telling it where to go at a bend.
 */
#include "characters/creatures/worm/TunnelPaths.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "characters/creatures/CreatureTools.h"

namespace qv {

namespace {

bool IsUpright(DirectionToMoveTile direction) {
  return direction == DirectionToMoveTile::Up || direction == DirectionToMoveTile::Down;
}

bool IsHunted(const AbstractTile* tile, const std::vector<SpecificSenderData>& hunted) {
  return tile && std::ranges::any_of(hunted, [&](const SpecificSenderData& kind) {
           return kind.Matches(tile->tileType, tile->tileColor);
         });
}

}  // namespace

DirectionToMoveTile Opposite(DirectionToMoveTile direction) {
  using enum DirectionToMoveTile;
  // The table relies on the enum order None, Up, Right, Down, Left, as does GetNeighbourIndex.
  return std::array{None, Down, Left, Up, Right}[static_cast<std::size_t>(direction)];
}

TunnelPath RichestColumn(const BoardData& board, const std::vector<SpecificSenderData>& hunted) {
  std::vector<TunnelPath> richest;
  int most = 0;
  for (int column = 0; column < board.numColumns; ++column) {
    TunnelPath path;
    int count = 0;
    board.ApplyActionToColumn(column, [&](AbstractBoardPiece* cell) {
      auto* piece = dynamic_cast<Match3BoardPiece*>(cell);
      if (!piece) return;
      path.push_back(piece);
      count += IsHunted(piece->Tile(), hunted);
    });
    // Columns with equal counts are collected, and a higher count discards the earlier ones.
    // Counts of 2, 3 and 3 leave the last two columns. As most starts at 0, a column without
    // hunted tiles can still be chosen if no column has any.
    if (path.empty() || count < most) continue;
    if (std::exchange(most, count) < count) richest.clear();
    richest.push_back(std::move(path));
  }
  return richest.empty() ? TunnelPath() : World::Current().random.PickAndRemove(richest);
}

// Cells in columns 2, 2, 3, 3 give two clusters of two. When the direction is vertical, the first
// cell opens a cluster even if the path turns at once. Cells that are only crossed sideways belong
// to no cluster.
std::vector<TunnelPath> CalculateDropClusters(const TunnelPath& path, DirectionToMoveTile direction) {
  std::vector<TunnelPath> clusters;
  bool isInRun = IsUpright(direction) && !path.empty();
  if (isInRun) clusters.push_back({path.front()});
  for (std::size_t i = 1; i < path.size(); ++i) {
    const bool staysInColumn = path[i]->BoardPosition().col == path[i - 1]->BoardPosition().col;
    if (staysInColumn && !isInRun) clusters.push_back({path[i - 1]});
    if (staysInColumn) clusters.back().push_back(path[i]);
    isInRun = staysInColumn;
  }
  return clusters;
}

// ---- Paths with two bends ----

TunnelPath CalculateAndReturnPath(const BentTunnel& tunnel, bool canSearchThroughEmptyPieces) {
  TunnelPath path;
  const int ahead = GetNeighbourIndex(tunnel.direction, true);
  int index = ahead;
  Match3BoardPiece* piece = tunnel.entry;
  while (piece && (piece->IsEmpty() ? canSearchThroughEmptyPieces : piece->AllowTileFalling())) {
    path.push_back(piece);
    if (index < 0) break;
    piece = piece->Neighbors()[static_cast<std::size_t>(index)].Get();
    if (!piece) break;
    if (piece == tunnel.entryNode)
      index = GetNeighbourIndexBetweenNodes(*piece, *tunnel.exitNode, tunnel.direction);
    // In a tunnel without bends, both nodes are the same piece, and the index between them is -1.
    // This line must therefore come second, to restore the way ahead.
    if (piece == tunnel.exitNode) index = ahead;
    if (piece == tunnel.exit) {
      path.push_back(piece);
      break;
    }
  }
  return path;
}

int GetNeighbourIndex(DirectionToMoveTile direction, bool isEntry) {
  if (direction == DirectionToMoveTile::None) return -1;
  // Straight neighbours have even indices: Up 0, Right 2, Down 4, Left 6. An exit with direction
  // Up thus gives 4.
  return 2 * (static_cast<int>(isEntry ? direction : Opposite(direction)) - 1);
}

// The nodes must lie in one row for vertical travel, or in one column for horizontal travel. Going
// Up from column 2 to column 4 in the same row, the column offset is -2, so the way across is
// Right and the index is 2.
int GetNeighbourIndexBetweenNodes(const Match3BoardPiece& entryNode, const Match3BoardPiece& exitNode,
                                  DirectionToMoveTile direction) {
  const BoardCoord offset = entryNode.BoardPosition() - exitNode.BoardPosition();
  const DirectionToMoveTile across = SwitchDir(direction, offset.col, offset.row);
  const bool isStraightAcross = (IsUpright(direction) ? offset.row : offset.col) == 0;
  return isStraightAcross && across != direction ? GetNeighbourIndex(across, true) : -1;
}

// An offset of 0 means no bend and returns the direction unchanged, which
// GetNeighbourIndexBetweenNodes uses to recognise identical nodes.
DirectionToMoveTile SwitchDir(DirectionToMoveTile direction, int horizontalOffset, int verticalOffset) {
  using enum DirectionToMoveTile;
  const int offset = IsUpright(direction) ? horizontalOffset : verticalOffset;
  if (direction == None || offset == 0) return direction;
  if (IsUpright(direction)) return offset < 0 ? Right : Left;
  return offset < 0 ? Down : Up;
}

}  // namespace qv
