/*
 * Runs one current state out of those added to a machine and passes the frame callbacks on to it.
 * A change exits the old state, enters the new one and then raises OnStateChange. Entering a state
 * enables its nested machines; exiting it exits their current states, then resets and disables
 * them. States are kept as plain pointers, so they must stay alive while the machine can still use
 * them.
 */
#include "core/FSM.h"

#include <algorithm>

#include "platform/describe/TypeName.h"
#include "platform/object/World.h"

namespace qv {

// ---- States ----

void FSM::FSMState::Enter(const Parameters&) {
  if (!fsm || !fsm->Contains(this)) LogError("[ERROR] You must add the current state: {}", ToString());
  for (Ref<FSM>& sub : subFSMList)
    if (sub) sub->SetEnabled(true);
}

void FSM::FSMState::Exit(FSMState* nextState) {
  for (Ref<FSM>& sub : subFSMList) {
    if (!sub) continue;
    // The nested state must exit before the reset, because ResetFSM drops the current state
    // without calling Exit.
    if (sub->currentState) sub->currentState->Exit(nextState);
    sub->ResetFSM(false);
    sub->SetEnabled(false);
  }
}

void FSM::FSMState::MyReset(bool nextLevelReset) {
  for (Ref<FSM>& sub : subFSMList)
    if (sub) sub->ResetFSM(nextLevelReset);
}

std::string FSM::FSMState::ToString() const { return TypeName(typeid(*this)); }

FSM& FSM::FSMState::CreateSubFSM(Component& subOwner) {
  FSM& sub = CreateFSM(subOwner);
  subFSMList.push_back(sub);
  return sub;
}

// ---- State machine ----

FSM& FSM::CreateFSM(Component& owner) {
  FSM& machine = owner.Object().Add<FSM>();
  machine.Owner = owner;
  return machine;
}

void FSM::AddFSMState(FSMState& state) {
  state.owner = Owner.Get();
  state.fsm = this;
  state.Init();
  states.push_back(&state);
}

bool FSM::Contains(const FSMState* state) const {
  return std::find(states.begin(), states.end(), state) != states.end();
}

void FSM::ChangeState(FSMState* newState, const Parameters& parameters) {
  if (currentState && ((newState == currentState && !newState->recursiveState) || currentState->finalState))
    return;
  if (!Contains(newState))
    LogError("{} isn't containe in the current FSM: {} add it before changing state",
             newState ? newState->ToString() : "", Object().name);
  timeInCurrentState = 0;
  previousState = currentState;
  // If the new state belongs to a machine nested directly in the current one, Exit is skipped,
  // since it would reset and disable that machine.
  bool staysInside =
      currentState && std::any_of(currentState->subFSMList.begin(), currentState->subFSMList.end(),
                                  [&](Ref<FSM>& sub) { return sub && sub->Contains(newState); });
  if (currentState && !staysInside) currentState->Exit(newState);
  currentState = newState;
  if (currentState) currentState->Enter(parameters);
  OnStateChange(previousState, currentState);
  nextStateVolatile = newState;
}

void FSM::RevertToPreviousState() {
  if (previousState) ChangeState(previousState);
}

void FSM::ResetFSM(bool nextLevelReset) {
  currentState = previousState = nextStateVolatile = nullptr;
  timeInCurrentState = 0;
  // Goes through all states, not just the current one, so that their nested machines are reset
  // too.
  for (FSMState* state : states) state->MyReset(nextLevelReset);
}

int FSM::GetCurrentStateIndex() const {
  auto place = std::find(states.begin(), states.end(), currentState);
  return place == states.end() ? -1 : static_cast<int>(place - states.begin());
}

FSM::FSMState* FSM::GetStateFromIndex(int index) const {
  // With 3 states, index 3 logs an error and gives null, while -1, which GetCurrentStateIndex
  // returns for no state, gives null silently.
  if (index >= static_cast<int>(states.size())) {
    LogError("_index : {} out of range for this state machine with: {} states in: {}", index, states.size(),
             Object().name);
    return nullptr;
  }
  return index < 0 ? nullptr : states[static_cast<std::size_t>(index)];
}

void FSM::WhenStarted() {
  for (FSMState* state : states) {
    // The first state added with this flag wins; without one, the machine starts with no state.
    if (!state->initialState) continue;
    ChangeState(state);
    return;
  }
}

void FSM::EachFrame() {
  if (currentState) currentState->EachFrame();
  nextStateVolatile = nullptr;
  timeInCurrentState += GetWorld().clock.physicsStep;
}

void FSM::EachPhysicsStep() {
  if (currentState) currentState->EachPhysicsStep();
  nextStateVolatile = nullptr;
}

void FSM::EachLateFrame() {
  if (currentState) currentState->EachLateFrame();
}

void FSM::WhenDestroyed() {
  if (currentState) currentState->OnDestroy();
}

}  // namespace qv
