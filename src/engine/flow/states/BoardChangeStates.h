#pragma once

#include "engine/flow/states/EngineState.h"

namespace qv {

// Hides the board.
class HideBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// Moves a finished board out of the way.
class CleanBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// Starts the next board, with the moves that are left.
class LoadNextBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

}  // namespace qv
