#pragma once

#include <vector>

#include "engine/flow/states/EngineState.h"

namespace qv {

class AbstractBoardPiece;
class AbstractLoseCondition;
class AbstractTile;

// The "free fall": the fireworks after a win. Each remaining move turns an ordinary tile into a power tile
// worth points, and all power tiles on the board are triggered one after another.
class FreeFallState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

  bool IsFreeFalling() const { return freeFalling; }

 private:
  Routine FreeFall();
  Routine DestroyAllTriggerTiles();
  Routine TurnMovesIntoTriggerTiles(Ref<AbstractLoseCondition> moves);
  Routine DestroyOnceAtRest(Ref<AbstractTile> tile);
  void SpawnTriggerTile(AbstractBoardPiece& piece);

  bool freeFalling = false;
  // Whether the short pause before the first power tile is still to come.
  bool isPauseDue = true;
  Hold noHints;
};

}  // namespace qv
