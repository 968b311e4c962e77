#pragma once

#include "levelflow/goals/WinCollectTiles.h"

namespace qv {

// Bring so many drop tiles down to the exits of the board.
class DropGoal : public WinCollectTiles {
 public:
  std::string CheckErrors() const override;
};

// The one that levels ask for. It marks the exits.
class QVDropWinCondition : public DropGoal {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  const std::vector<Ref<SceneObject>>& ExitGraphics() const { return exitGraphics; }

 private:
  Routine MarkExitsOnceCalm();
  void MarkExits();

  std::vector<Ref<SceneObject>> exitGraphics;
};

// The one for a board whose drop tiles come from a BasicSpawnerController. It tells at once when one has
// left.
class DropWinCondition : public DropGoal {
 public:
  static void Describe(ClassDescription& is);

  // The type of tile, and how many are still wanted.
  Event<int, int> OnGoalValueChanged;

  void InitComponent() override;

 private:
  void HandleOnTargetTileDestroyed(int tileType);
};

}  // namespace qv
