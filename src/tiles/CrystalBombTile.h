#pragma once

#include <string>
#include <vector>

#include "board/goals/GoalData.h"
#include "tiles/AssetActionForCrystalBomb.h"
#include "tiles/TriggerTile.h"

namespace qv {

class Sprite;

// The power tile earned by a 2x2 square. It clears no area; it flies to the one tile whose destruction helps
// the player most. Its effect requests this target from the bomb, even after the bomb has left the board.
class CrystalBombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<CrystalBombTile&> OnCrystalBombTileCreated;
  // Raised when a crystal bomb goes off.
  inline static Event<CrystalBombTile&> OnCrystalBombTileDestroyed;
  // Raised before a bomb searches for targets. Handlers can override the search by adding tiles to the bomb's
  // manualTargetsForCryB.
  inline static Event<CrystalBombTile&> OnCrystalBombSeeksManualTargets;
  // Raised when a bomb has chosen one of these manual targets.
  inline static Event<CrystalBombTile&, AbstractTile&> OnCrystalBombChooseManualTarget;

  const AssetActionForCrystalBomb* winConditionAction = nullptr;
  std::vector<AbstractTile*> manualTargetsForCryB;  // only valid during one search

  void InitComponent() override;
  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

  // ---- Targets ----
  // Returns the manual targets, if any, otherwise the results of the level's target search, best first.
  std::vector<AbstractTile*> FindValidTargets();
  // Returns the first valid target, or null. Marks it so that no other effect targets it.
  AbstractTile* GetBestTarget();
  // Returns up to three random valid targets, and marks them in the same way.
  std::vector<Ref<AbstractTile>> GetBestThreeTargets();
  // The picture of the goal that the last target was chosen for, or null if it serves no goal.
  const Sprite* TargetGoalPicture() const { return targetGoalPicture; }

  // ---- For strategies ----
  struct Strategy {
    GoalData condition;
    std::string action;  // the strategy's class name
  };
  // Returns the strategies that winConditionAction lists for the board's goals, or the basic one if there are
  // none.
  std::vector<Strategy> GetActionFromWinCondition() const;
  // Removes the candidates that effects may not target.
  static void FilterAndCleanCandidates(CandidateLists& candidates);

 protected:
  void TriggerTileAbility() override;

 private:
  void SelectAndStartDestroySequence();
  void Take(AbstractTile& target);

  const Sprite* targetGoalPicture = nullptr;
  bool isManualTileTarget = false;
};

}  // namespace qv
