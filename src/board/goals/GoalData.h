#pragma once

#include <vector>

namespace qv {

class ClassInfo;
struct DestroyTilesPair;

// The requirements of one goal. Empty for goals about floors.
struct GoalData {
  // For goals about tiles. The entries are owned by the goal.
  std::vector<DestroyTilesPair*> entries;
  // For goals about other numbers: the scores for the three stars, the number of symbols found, or the number
  // of cells that the player still has to take from the rival.
  std::vector<int> numbers;
};

// The progress of one objective of a goal.
struct ObjectiveStatus {
  bool isTile = false;
  bool isByColor = false;
  int tileData = 0;                           // a colour if isByColor, else a tile type
  const ClassInfo* boardPieceType = nullptr;  // class of the pieces that the goal counts
  int remaining = 0;
  bool isScore = false;
};

using WinConditionStatusData = std::vector<ObjectiveStatus>;

}  // namespace qv
