#pragma once

#include "core/FSM.h"
#include "engine/flow/Match3Logic.h"

namespace qv {

// Base class for the states of a level. Leaving a state ends everything that the state has started.
class EngineState : public FSM::FSMState {
 public:
  void Exit(FSMState* nextState) override;

 protected:
  Match3Logic& Engine() const { return static_cast<Match3Logic&>(*owner); }
  Match3Manager& Root() const { return Engine().Root(); }

  // Runs a coroutine on the engine while this state is current.
  void Begin(Routine work);
  // Prevents the player from swapping tiles while this state is current.
  void LockSwaps();

 private:
  RoutineRef running;
  Hold noSwaps;
};

}  // namespace qv
