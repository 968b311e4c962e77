#pragma once

#include "levelflow/goals/TilesGoal.h"

namespace qv {

// Base class of the goals that count destroyed tiles.
class CollectGoal : public TilesGoal {
 public:
  void InitComponent() override;
  float CalculateObjectiveProgress() const override;
  int GetObjectivesLeft() const override;
  std::string CheckErrors() const override;

 protected:
  // Called for each destroyed tile, once all tiles destroyed in the same frame have left the board.
  virtual void TileDestroyed(AbstractTile& tile) = 0;
};

// Goal: collect a number of tiles of certain types or colours. Every destroyed tile counts.
class WinCollectTiles : public CollectGoal {
 public:
  static void Describe(ClassDescription& is);

  bool Check() override;
  bool CollectsTiles() const override { return true; }
  void InitializeGoalInfo() override;

 protected:
  void TileDestroyed(AbstractTile& tile) override;
};

// Goal: like WinCollectTiles, but the entries of destroyTiles must be completed one after the other.
class WinCollectTilesSequential : public CollectGoal {
 public:
  static void Describe(ClassDescription& is);

  // The index of the current entry in destroyTiles.
  int numberOfSequencesCompleted = 0;
  // If true, the goal pauses after each entry. The interface resets isWaiting after it has shown the next
  // entry.
  bool waitUntilExternal = true;
  bool isWaiting = false;

  bool Check() override;
  std::vector<GoalData> GetCondition() override;
  // Returns the status of the last entry in destroyTiles.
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
