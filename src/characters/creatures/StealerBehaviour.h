#pragma once

#include "characters/creatures/CreatureBehaviour.h"

namespace qv {

class Match3BoardPiece;
class StealerGraphicFakeTile;

// The magpie, a thief. It removes a tile from the board. The action ends when the tile's copy has reached the
// bird.
class StealerBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> targetTileParticlePrefab;  // marks the cell of the stolen tile
  float stealSpeed = 6;
  float waitUntilGravityEnabled = 0.5f;  // seconds until tiles can fall into the cell of the stolen tile

 protected:
  Routine LogicChain() override;
  void ExitActionState(FSM::FSMState* nextState) override;

 private:
  StealerGraphicFakeTile* PrepareCopy(const AbstractTile& tile) const;
  Routine WaitAndEnableGravity(Ref<Match3BoardPiece> piece);

  RoutineRef waitForGravity;
};

}  // namespace qv
