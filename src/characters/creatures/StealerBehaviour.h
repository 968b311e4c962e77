#pragma once

#include "characters/creatures/CreatureBehaviour.h"

namespace qv {

class Match3BoardPiece;
class StealerGraphicFakeTile;

// The magpie, a thief: takes one tile off the board, and is done when its copy has flown to him.
class StealerBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> targetTileParticlePrefab;  // marks the robbed cell
  float stealSpeed = 6;
  float waitUntilGravityEnabled = 0.5f;  // seconds until a tile may fall into that cell

 protected:
  Routine LogicChain() override;
  void ExitActionState(FSM::FSMState* nextState) override;

 private:
  StealerGraphicFakeTile* PrepareCopy(const AbstractTile& tile) const;
  Routine WaitAndEnableGravity(Ref<Match3BoardPiece> piece);

  RoutineRef waitForGravity;
};

}  // namespace qv
