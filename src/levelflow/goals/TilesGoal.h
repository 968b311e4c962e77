#pragma once

#include <vector>

#include "board/goals/AbstractWinCondition.h"
#include "data/levels/DestroyTilesPair.h"

namespace qv {

// What the goals about tiles have in common: a list of what they count.
class TilesGoal : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DestroyTilesPair> destroyTiles;

  const Sprite* GetThumbnail(int index) const override;
  std::vector<GoalData> GetCondition() override;
  WinConditionStatusData GetWinConditionStatus() const override;

  // Whether a destroyed tile counts for this entry.
  static bool IsMatching(const AbstractTile& tile, const DestroyTilesPair& entry);

 protected:
  // A goal's progress: how much of the whole has been done. There is nothing to do in a whole of 0.
  static float ShareOf(int done, int whole);
};

}  // namespace qv
