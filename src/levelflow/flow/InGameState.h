#pragma once

#include "levelflow/flow/FlowState.h"

namespace qv {

// The state in which the level is played, one board after another, until the last board is won. The level
// also remains in this state if it is lost.
class InGameState : public FlowState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine BeginBoard(int board);
  Routine AskWhetherToContinue();
  Routine GoToNextBoard();
  void TakeLife();

  Subscription firstMove;
};

}  // namespace qv
