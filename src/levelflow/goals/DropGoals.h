#pragma once

#include "levelflow/goals/WinCollectTiles.h"

namespace qv {

// Goal: bring a number of drop tiles down to the exits of the board.
class DropGoal : public WinCollectTiles {
 public:
  std::string CheckErrors() const override;
};

// The drop goal that levels use. Marks the exits.
class QVDropWinCondition : public DropGoal {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  const std::vector<Ref<SceneObject>>& ExitGraphics() const { return exitGraphics; }

 private:
  Routine MarkExitsOnceStable();
  void MarkExits();

  std::vector<Ref<SceneObject>> exitGraphics;
};

// A drop goal for boards whose drop tiles come from a BasicSpawnerController. Reports each drop tile as soon
// as it has left the board.
class DropWinCondition : public DropGoal {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the tile type and the number of tiles that are still needed.
  Event<int, int> OnGoalValueChanged;

  void InitComponent() override;

 private:
  void HandleOnTargetTileDestroyed(int tileType);
};

}  // namespace qv
