#pragma once

#include "levelflow/goals/TilesGoal.h"

namespace qv {

// Leave no tile of certain kinds on the board. What grows back counts again. An entry's number is always the
// count of its tiles on the board.
class WinDestroyTiles : public TilesGoal {
 public:
  static void Describe(ClassDescription& is);

  // Whether the tiles of an entry fly to its counter.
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
  bool isManaged = false;  // the board has been stable once: tiles made from now on count
};

// Destroy all that one of two lists asks for.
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
