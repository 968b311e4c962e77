/*
 * Looks up the flow, the engine and the board renderer at every call, so the states keep no
 * pointer that a change of board could outdate.
 */
#include "levelflow/flow/FlowState.h"

#include "engine/flow/Match3Manager.h"
#include "levelflow/flow/GameFlowLogic.h"

namespace qv {

void FlowState::Exit(FSMState* nextState) {
  listening.EndAllOwned();
  Flow().StopRoutines();
  FSMState::Exit(nextState);
}

// The cast relies on the states being added to the FSM that GameFlowLogic creates with itself as
// owner.
GameFlowLogic& FlowState::Flow() const { return static_cast<GameFlowLogic&>(*owner); }

Match3Logic& FlowState::Engine() const { return *Match3Manager::Instance()->logic; }

Match3BoardRenderer& FlowState::Board() const { return *Match3Manager::Instance()->BoardRenderer(); }

void FlowState::Begin(Routine work) const { Flow().Start(std::move(work)); }

}  // namespace qv
