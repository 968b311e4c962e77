#pragma once

#include "engine/flow/states/EngineState.h"

namespace qv {

// The state after the player has run out of moves. Once the board has settled, waits for tiles with pending
// actions. Then checks whether the goals have been met or the player has gained moves. If not, the player is
// asked whether to continue.
class LoseConditionReached : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void Exit(FSMState* nextState) override;

 private:
  Routine WaitStableBoardAndTryWin();
  bool IsAnyActionPending() const;
  int MovesLeft() const;
};

// The state after the level has been lost.
class LoseGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// The state after the goals of the last board have been met. The level is won as soon as the board has
// settled.
class WinGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine TryWinGame();
};

}  // namespace qv
