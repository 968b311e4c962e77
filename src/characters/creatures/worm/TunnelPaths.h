#pragma once

#include <vector>

#include "data/layout/ControllerInfo.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "platform/object/Ref.h"

// The paths that the worm can take through a board.

namespace qv {

class BoardData;
class Match3BoardPiece;
using layout::DirectionToMoveTile;

using TunnelPath = std::vector<Ref<Match3BoardPiece>>;

DirectionToMoveTile Opposite(DirectionToMoveTile direction);

// Returns the column with the most tiles of these types, from top to bottom. Ties are broken at random.
TunnelPath RichestColumn(const BoardData& board, const std::vector<SpecificSenderData>& hunted);

// Returns the vertical sections of a path. Tiles only fall into a section once the worm has left it.
std::vector<TunnelPath> CalculateDropClusters(const TunnelPath& path, DirectionToMoveTile direction);

// ---- Paths with two bends ----

// A path with up to two bends. It runs from `entry` to `entryNode` in `direction`, across to `exitNode`, and
// on to `exit`.
struct BentTunnel {
  Match3BoardPiece* entry;
  Match3BoardPiece* entryNode;
  Match3BoardPiece* exitNode;
  Match3BoardPiece* exit;
  DirectionToMoveTile direction;
};
// Returns the cells of the path. The path ends before the first cell into which tiles can't fall. Holes also
// end it, unless canSearchThroughEmptyPieces is set.
TunnelPath CalculateAndReturnPath(const BentTunnel& tunnel, bool canSearchThroughEmptyPieces);

// Both functions return an index into a piece's eight neighbours, or -1. The first one finds the neighbour in
// this direction, or in the opposite direction for an exit. The second one finds the neighbour that leads
// from one node to the other.
int GetNeighbourIndex(DirectionToMoveTile direction, bool isEntry);
int GetNeighbourIndexBetweenNodes(const Match3BoardPiece& entryNode, const Match3BoardPiece& exitNode,
                                  DirectionToMoveTile direction);
// Returns the direction after a bend. horizontalOffset is positive if the worm is to the right of its goal,
// and verticalOffset if it is below its goal.
DirectionToMoveTile SwitchDir(DirectionToMoveTile direction, int horizontalOffset, int verticalOffset);

}  // namespace qv
