#pragma once

#include <any>
#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// A finite state machine, used for processes with several phases, such as playing a level. The owner keeps
// the states as fields, adds them to the machine and switches between them. The machine forwards the frame
// callbacks to the current state.
class FSM : public Component {
 public:
  // Named arguments for the state being entered.
  using Parameters = std::map<std::string, std::any>;

  // Base class for states. Overrides of Enter and Exit must call the base version.
  class FSMState {
   public:
    virtual ~FSMState() = default;

    // Called once, when the state is added to a machine.
    virtual void Init() {}
    virtual void Enter(const Parameters& parameters);
    virtual void EachFrame() {}
    virtual void EachPhysicsStep() {}
    virtual void EachLateFrame() {}
    virtual void Exit(FSMState* nextState);
    // Called if the machine is destroyed while this state is current.
    virtual void OnDestroy() {}
    virtual void MyReset(bool nextLevelReset);

    // Returns the class name, for the log.
    virtual std::string ToString() const;

    Component* owner = nullptr;
    FSM* fsm = nullptr;

    bool initialState = false;    // the state in which the machine starts
    bool recursiveState = false;  // may be re-entered while it is current
    bool finalState = false;      // cannot be left

   protected:
    void ChangeState(FSMState* newState, const Parameters& parameters = {}) {
      fsm->ChangeState(newState, parameters);
    }
    // Creates a nested state machine. It is enabled when this state is entered, and reset and disabled when
    // the state is exited.
    FSM& CreateSubFSM(Component& subOwner);

   private:
    friend class FSM;
    std::vector<Ref<FSM>> subFSMList;
  };

  // Raised after a change of state, with the previous and the new state. Either may be null.
  Event<FSMState*, FSMState*> OnStateChange;

  std::string fsmName = "Finite state machine";
  Ref<Component> Owner;

  // Adds a state machine to the owner's object.
  static FSM& CreateFSM(Component& owner);
  void AddFSMState(FSMState& state);
  void AddFSMState(std::initializer_list<FSMState*> added) {
    for (FSMState* state : added) AddFSMState(*state);
  }

  // Exits the current state and enters the new one immediately. Does nothing if the new state is already
  // current (unless it is recursive) or if the current state is final.
  void ChangeState(FSMState* newState, const Parameters& parameters = {});
  void RevertToPreviousState();
  // Clears the current state without calling its Exit.
  void ResetFSM(bool nextLevelReset);

  FSMState* GetCurrentState() const { return currentState; }
  FSMState* GetPreviousState() const { return previousState; }
  bool HasState() const { return currentState != nullptr; }
  const std::vector<FSMState*>& GetStates() const { return states; }
  int GetCurrentStateIndex() const;
  FSMState* GetStateFromIndex(int index) const;
  // Seconds since the last change of state. Each frame counts as one physics step, regardless of the frame's
  // actual length.
  float GetTimeInCurrentState() const { return timeInCurrentState; }
  // Whether the state has changed since the machine was last updated.
  bool IsGoingToChangeStateAtFrame() const { return nextStateVolatile != nullptr; }

  void WhenStarted() override;
  void EachFrame() override;
  void EachPhysicsStep() override;
  void EachLateFrame() override;
  void WhenDestroyed() override;

 private:
  bool Contains(const FSMState* state) const;

  std::vector<FSMState*> states;
  FSMState* currentState = nullptr;
  FSMState* previousState = nullptr;
  FSMState* nextStateVolatile = nullptr;
  float timeInCurrentState = 0;
};

}  // namespace qv
