#pragma once

#include "core/FSM.h"
#include "platform/base/Event.h"

namespace qv {

class GameFlowLogic;
class Match3BoardRenderer;
class Match3Logic;

// Base class of the three states of a level. Leaving a state stops its coroutines and ends its subscriptions.
class FlowState : public FSM::FSMState {
 public:
  void Exit(FSMState* nextState) override;

 protected:
  GameFlowLogic& Flow() const;
  Match3Logic& Engine() const;
  // Returns the renderer of the current board.
  Match3BoardRenderer& Board() const;

  void Begin(Routine work) const;

  // Owns the subscriptions that end when the state is left.
  Owner listening;
};

}  // namespace qv
