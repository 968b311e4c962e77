#pragma once

#include <string>
#include <vector>

#include "board/goals/GoalData.h"
#include "tiles/AssetActionForCrystalBomb.h"
#include "tiles/TriggerTile.h"

namespace qv {

class Sprite;

// The power tile of a square of four. It clears no area: it flies to the one tile whose end helps the player
// most. Its effect asks it for that target, also when it has already left the board.
class CrystalBombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<CrystalBombTile&> OnCrystalBombTileCreated;
  // It goes off.
  inline static Event<CrystalBombTile&> OnCrystalBombTileDestroyed;
  // Whoever wants a tile to be hit before all others puts it into the bomb's manualTargetsForCryB.
  inline static Event<CrystalBombTile&> OnCrystalBombSeeksManualTargets;
  // A bomb that has been offered such tiles has chosen this one.
  inline static Event<CrystalBombTile&, AbstractTile&> OnCrystalBombChooseManualTarget;

  const AssetActionForCrystalBomb* winConditionAction = nullptr;
  std::vector<AbstractTile*> manualTargetsForCryB;  // good during one search

  void InitComponent() override;
  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

  // ---- Its targets ----
  // What the level offers by hand, or else what its target search finds; the best one first.
  std::vector<AbstractTile*> FindValidTargets();
  // The first of them, or null. Nobody else aims at it from now on.
  AbstractTile* GetBestTarget();
  // The same for up to three, each by chance among the best.
  std::vector<Ref<AbstractTile>> GetBestThreeTargets();
  // Why it has chosen its last target: the picture of a goal, or null.
  const Sprite* PictureOfServedGoal() const { return servedGoal; }

  // ---- For strategies ----
  struct Strategy {
    GoalData condition;
    std::string action;  // the name of its class
  };
  // Those that its table names for the board's goals, or else the plain one.
  std::vector<Strategy> GetActionFromWinCondition() const;
  // Leaves only what an effect may aim at.
  static void FilterAndCleanCandidates(CandidateLists& candidates);

 protected:
  void TriggerTileAbility() override;

 private:
  void SelectAndStartDestroySequence();
  void Take(AbstractTile& target);

  const Sprite* servedGoal = nullptr;
  bool isManualTileTarget = false;
};

}  // namespace qv
