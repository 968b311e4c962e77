#pragma once

#include "levelflow/flow/FlowState.h"

namespace qv {

// The level is played, one board after another, until its last board is won. A lost level stays here.
class InGameState : public FlowState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine BeginBoard(int board);
  Routine AskWhetherToGoOn();
  Routine GoToNextBoard();
  void TakeLife();

  Subscription firstMove;
};

}  // namespace qv
