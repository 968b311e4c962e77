#pragma once

#include "engine/flow/states/EngineState.h"

namespace qv {

// No moves are left. Once the board has settled, tiles that still have something to do and the goals get a
// last chance, and so do moves that were bought meanwhile; then the player is asked whether to go on.
class LoseConditionReached : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void Exit(FSMState* nextState) override;

 private:
  Routine WaitStableBoardAndTryWin();
  bool IsAnyActionPending() const;
  int MovesLeft() const;
};

// The level is lost.
class LoseGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// The goals of the last board are met: the level is won as soon as the board has settled.
class WinGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine TryWinGame();
};

}  // namespace qv
