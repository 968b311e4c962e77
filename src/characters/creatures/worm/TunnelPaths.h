#pragma once

#include <vector>

#include "data/layout/ControllerInfo.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "platform/object/Ref.h"

// The ways that the worm can take through a board.

namespace qv {

class BoardData;
class Match3BoardPiece;
using layout::DirectionToMoveTile;

using TunnelPath = std::vector<Ref<Match3BoardPiece>>;

DirectionToMoveTile Opposite(DirectionToMoveTile direction);

// The whole column with the most tiles of these kinds, from the top; of equal ones any.
TunnelPath RichestColumn(const BoardData& board, const std::vector<SpecificSenderData>& hunted);

// The stretches of a path that run up or down. Tiles fall into such a stretch only when the worm has left it.
std::vector<TunnelPath> CalculateDropClusters(const TunnelPath& path, DirectionToMoveTile direction);

// ---- A way with two bends ----

// It runs in the direction from the entry to the first node, across to the second, and on to the exit.
struct BentTunnel {
  Match3BoardPiece* entry;
  Match3BoardPiece* entryNode;
  Match3BoardPiece* exitNode;
  Match3BoardPiece* exit;
  DirectionToMoveTile direction;
};
// It ends early before a closed cell, and before a hole unless it may go through those.
TunnelPath CalculateAndReturnPath(const BentTunnel& tunnel, bool canSearchThroughEmptyPieces);

// Places among a piece's eight neighbours, or -1: the one in this direction, or for an exit the one against
// it; and the one that leads across from one node to the other.
int GetNeighbourIndex(DirectionToMoveTile direction, bool isEntry);
int GetNeighbourIndexBetweenNodes(const Match3BoardPiece& entryNode, const Match3BoardPiece& exitNode,
                                  DirectionToMoveTile direction);
// The direction after a bend, from how far the worm's cell lies right of and below its goal.
DirectionToMoveTile SwitchDir(DirectionToMoveTile direction, int horizontalOffset, int verticalOffset);

}  // namespace qv
