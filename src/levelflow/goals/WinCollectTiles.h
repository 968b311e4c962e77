#pragma once

#include "levelflow/goals/TilesGoal.h"

namespace qv {

// Collect so many tiles of certain kinds or colours: every one that is destroyed counts.
class WinCollectTiles : public TilesGoal {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  int GetObjectivesLeft() const override;
  void InitializeGoalInfo() override;
  std::string CheckErrors() const override;

 protected:
  // Called once the frame's destroyed tiles are off the board.
  virtual void TileDestroyed(AbstractTile& tile);
};

// The same, one entry after the other.
class WinCollectTilesSequential : public WinCollectTiles {
 public:
  static void Describe(ClassDescription& is);

  // The entry that is being counted.
  int numberOfSequencesCompleted = 0;
  // After each entry the goal pauses until the interface shows the next one, and ends isWaiting.
  bool waitUntilExternal = true;
  bool isWaiting = false;

  bool Check() override;
  std::vector<DestroyTilesPair*> GetCondition() override;
  void InitializeGoalInfo() override;

 protected:
  void TileDestroyed(AbstractTile& tile) override;

 private:
  DestroyTilesPair& Current() {
    return destroyTiles.at(static_cast<std::size_t>(numberOfSequencesCompleted));
  }
};

}  // namespace qv
