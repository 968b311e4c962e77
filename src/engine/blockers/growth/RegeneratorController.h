#pragma once

#include <vector>

#include "engine/blockers/growth/GrowthController.h"
#include "engine/blockers/growth/GrowthGroups.h"

namespace qv {

class BlockerTile;

// Makes fires grow back. If none has been hit for some moves, one of them regains a layer after each further
// move. Fires next to a blocker with two layers come first.
class RegeneratorController : public GrowthController {
 public:
  static void Describe(ClassDescription& is);

  RegeneratorController() : GrowthController(TurnStates::PreBasic) {}

  std::vector<RegenerationGroup> regenerationGroups;

  void InitComponent() override;

 protected:
  bool CountsThisMove() const override { return !hitFlag; }
  void OnNewMove() override;
  void HandleOnStableBoard() override;

 private:
  void HandleOnWasBlockerHit(BlockerTile& blocker);
  Routine ForgetHitWhenStable();
  void Resolve();
  void ResetLateHits();
  void EvaluateRegenerations();
  void TryRegenerateOne();

  int growerType = -1;
  bool isWaitingToResolve = false;
  // Whether a new move began before the board was stable. In that case, the growth after the previous move
  // has already been handled.
  bool hadResetOnMove = false;
  bool hitFlag = false;  // a fire has been hit since the board was last stable
};

}  // namespace qv
