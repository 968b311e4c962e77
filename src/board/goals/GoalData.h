#pragma once

#include <vector>

namespace qv {

class ClassInfo;
struct DestroyTilesPair;

// What one goal asks for. A goal about pieces leaves it empty.
struct GoalData {
  // Of a goal about tiles; they are the goal's own.
  std::vector<DestroyTilesPair*> entries;
  // Of a goal about something that is counted: the three scores, the symbols found, the pieces still to win.
  std::vector<int> numbers;
};

// How far one objective of a goal has come.
struct ObjectiveStatus {
  bool isTile = false;
  bool isByColor = false;
  int tileData = 0;                           // the colour if it goes by colour, else the tile type
  const ClassInfo* boardPieceType = nullptr;  // the kind of piece that it counts
  int remaining = 0;
  bool isScore = false;
};

using WinConditionStatusData = std::vector<ObjectiveStatus>;

}  // namespace qv
