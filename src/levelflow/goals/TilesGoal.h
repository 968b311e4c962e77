#pragma once

#include <vector>

#include "board/goals/AbstractWinCondition.h"
#include "data/levels/DestroyTilesPair.h"

namespace qv {

// Base class of the goals about tiles. Holds the list of tiles to count.
class TilesGoal : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DestroyTilesPair> destroyTiles;

  const Sprite* GetThumbnail(int index) const override;
  std::vector<GoalData> GetCondition() override;
  WinConditionStatusData GetWinConditionStatus() const override;

  // Returns whether this tile counts for the entry when it is destroyed.
  static bool IsMatching(const AbstractTile& tile, const DestroyTilesPair& entry);

 protected:
  // Returns the completed fraction of a goal, or 1 if there is nothing to do.
  static float FractionOf(int done, int whole);
};

}  // namespace qv
