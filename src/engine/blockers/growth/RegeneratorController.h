#pragma once

#include <vector>

#include "engine/blockers/growth/GrowthController.h"
#include "engine/blockers/growth/GrowthGroups.h"

namespace qv {

class BlockerTile;

// Fans the fires: when none has been hit for some moves, one of them regains a layer after every further
// move. Those beside a blocker of two layers come first.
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
  bool hadResetOnMove = false;  // a move came before the board was at rest, and has dealt with the one before
  bool hitFlag = false;         // a fire was hit since the board was last at rest
};

}  // namespace qv
