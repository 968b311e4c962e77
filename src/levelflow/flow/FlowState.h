#pragma once

#include "core/FSM.h"
#include "platform/base/Event.h"

namespace qv {

class GameFlowLogic;
class Match3BoardRenderer;
class Match3Logic;

// One of the three steps of a level. What it has begun and what it listens to end when it is left.
class FlowState : public FSM::FSMState {
 public:
  void Exit(FSMState* nextState) override;

 protected:
  GameFlowLogic& Flow() const;
  Match3Logic& Engine() const;
  // Of the board that is played.
  Match3BoardRenderer& Board() const;

  void Begin(Routine work) const;

  // Listens in this name for as long as the state is current.
  Owner listening;
};

}  // namespace qv
