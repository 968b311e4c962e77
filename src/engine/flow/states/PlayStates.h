#pragma once

#include <vector>

#include "engine/flow/states/EngineState.h"

namespace qv {

// The player plays. Swaps, turns and the watch over the board's calm do all the work.
class PlayingGameState : public EngineState {};

// Everything on the board stands still.
class PauseGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void Exit(FSMState* nextState) override;
  void OnDestroy() override;

 private:
  void DisableBoard();
  void EnableBoard();

  float timeScaleBefore = 1;
  std::vector<Ref<Component>> disabled;
};

}  // namespace qv
