#pragma once

#include "levelflow/goals/TilesGoal.h"

namespace qv {

// What the goals have in common that count destroyed tiles.
class CollectGoal : public TilesGoal {
 public:
  void InitComponent() override;
  float CalculateObjectiveProgress() const override;
  int GetObjectivesLeft() const override;
  std::string CheckErrors() const override;

 protected:
  // Called once the frame's destroyed tiles are off the board.
  virtual void TileDestroyed(AbstractTile& tile) = 0;
};

// Collect so many tiles of certain kinds or colours: every one that is destroyed counts.
class WinCollectTiles : public CollectGoal {
 public:
  static void Describe(ClassDescription& is);

  bool Check() override;
  bool CollectsTiles() const override { return true; }
  void InitializeGoalInfo() override;

 protected:
  void TileDestroyed(AbstractTile& tile) override;
};

// The same, one entry after the other.
class WinCollectTilesSequential : public CollectGoal {
 public:
  static void Describe(ClassDescription& is);

  // The entry that is being counted.
  int numberOfSequencesCompleted = 0;
  // After each entry the goal pauses until the interface shows the next one, and ends isWaiting.
  bool waitUntilExternal = true;
  bool isWaiting = false;

  bool Check() override;
  std::vector<GoalData> GetCondition() override;
  // Of the last entry.
  WinConditionStatusData GetWinConditionStatus() const override;
  void InitializeGoalInfo() override;

 protected:
  void TileDestroyed(AbstractTile& tile) override;

 private:
  DestroyTilesPair& Current() {
    return destroyTiles.at(static_cast<std::size_t>(numberOfSequencesCompleted));
  }
};

}  // namespace qv
