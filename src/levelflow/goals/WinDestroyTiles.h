#pragma once

#include "levelflow/goals/TilesGoal.h"

namespace qv {

// Goal: remove all tiles of certain types from the board. Tiles that grow back must be removed again. The
// number of each entry in destroyTiles is the number of matching tiles currently on the board.
class WinDestroyTiles : public TilesGoal {
 public:
  static void Describe(ClassDescription& is);

  // For each entry in destroyTiles, whether its tiles fly to the counter.
  std::vector<bool> tilesWillFlyToUI;

  void InitComponent() override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  int GetObjectivesLeft() const override;
  void InitializeGoalInfo() override;

 private:
  void CountTilesOnBoard();
  void UpdateValues(AbstractTile& tile);
  int TilesLeft() const;

  int tilesAtStart = 0;
  bool isManaged = false;  // whether the board has been stable once, so that new tiles count from now on
};

// Goal: destroy all tiles of either of two lists.
class WinDestroyThisOrThat : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  using Option = std::vector<DestroyTilesPair>;
  inline static Event<const DestroyTilesPair&> OnThisOrThatDestroyedObjectiveTiles;
  inline static Event<const Option&> OnThisOrThatDestroyedOptionA;
  inline static Event<const Option&> OnThisOrThatDestroyedOptionB;

  Option destroyTilesOptionA;
  Option destroyTilesOptionB;

  void InitComponent() override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  std::vector<GoalData> GetCondition() override;

 private:
  void UpdateTileDestroyPairsThisOrThat(const AbstractTile& tile);
};

}  // namespace qv
