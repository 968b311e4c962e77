#pragma once

#include "engine/flow/states/EngineState.h"

namespace qv {

// The board disappears.
class HideBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// A finished board is put aside.
class CleanBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// The next board takes its place, with the moves that are left.
class LoadNextBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

}  // namespace qv
