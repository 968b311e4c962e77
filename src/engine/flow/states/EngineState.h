#pragma once

#include "core/FSM.h"
#include "engine/flow/Match3Logic.h"

namespace qv {

// One station of a level's road. What a state has begun ends when the state is left.
class EngineState : public FSM::FSMState {
 public:
  void Exit(FSMState* nextState) override;

 protected:
  Match3Logic& Engine() const { return static_cast<Match3Logic&>(*owner); }
  Match3Manager& Root() const { return Engine().Root(); }

  // Runs on the engine for as long as this state is current.
  void Begin(Routine work);
  // Keeps the player from swapping tiles for as long as this state is current.
  void LockSwaps();

 private:
  RoutineRef running;
  Hold noSwaps;
};

}  // namespace qv
