#pragma once

#include <vector>

#include "engine/flow/states/EngineState.h"

namespace qv {

// The state in which the player plays. It does nothing itself: BoardAnimations, Match3TurnDirector and
// StableBoardWatch do all the work.
class PlayingGameState : public EngineState {};

// Freezes everything on the board.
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
