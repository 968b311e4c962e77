#pragma once

#include "levelflow/flow/FlowState.h"

namespace qv {

// The level comes into sight: its board, what it asks for, its tiles.
class InitGameState : public FlowState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine ShowLevel();
};

}  // namespace qv
