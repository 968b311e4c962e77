#pragma once

#include <vector>

#include "engine/flow/states/EngineState.h"

namespace qv {

class AbstractBoardPiece;
class AbstractLoseCondition;
class AbstractTile;

// The fireworks after a win: each move left turns an ordinary tile into a power tile worth points, and all
// power tiles on the board go off, one after another.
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
  // Before the very first power tile goes off there is a short silence.
  bool isSilenceDue = true;
  Hold noHints;
};

}  // namespace qv
