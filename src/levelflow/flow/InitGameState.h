#pragma once

#include "levelflow/flow/FlowState.h"

namespace qv {

// The state in which the level appears: first the board, then its goals, then its tiles.
class InitGameState : public FlowState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine ShowLevel();
};

}  // namespace qv
