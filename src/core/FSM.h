#pragma once

#include <any>
#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// A state machine. Every process of the game that goes through steps is one: its owner keeps the states as
// fields, adds them here and changes from one to the next; the machine hands the frame's calls to the state
// that is current.
class FSM : public Component {
 public:
  // Named values for the state that is entered.
  using Parameters = std::map<std::string, std::any>;

  // One state. Derived classes do their work in these calls and call the base's Enter and Exit from their
  // own.
  class FSMState {
   public:
    virtual ~FSMState() = default;

    // Once, when the state is added to a machine.
    virtual void Init() {}
    virtual void Enter(const Parameters& parameters);
    virtual void EachFrame() {}
    virtual void EachPhysicsStep() {}
    virtual void EachLateFrame() {}
    virtual void Exit(FSMState* nextState);
    // The machine is destroyed while this state is current.
    virtual void OnDestroy() {}
    virtual void MyReset(bool nextLevelReset);

    // What the log calls it: its class.
    virtual std::string ToString() const;

    Component* owner = nullptr;
    FSM* fsm = nullptr;

    bool initialState = false;    // entered when the machine starts
    bool recursiveState = false;  // may be entered again while it is current
    bool finalState = false;      // never left

   protected:
    void ChangeState(FSMState* newState, const Parameters& parameters = {}) {
      fsm->ChangeState(newState, parameters);
    }
    // A machine that only runs while this state is current.
    FSM& CreateSubFSM(Component& subOwner);

   private:
    friend class FSM;
    std::vector<Ref<FSM>> subFSMList;
  };

  // The old state and the new one; either may be missing.
  Event<FSMState*, FSMState*> OnStateChange;

  std::string fsmName = "Finite state machine";
  Ref<Component> Owner;

  // Adds a machine to the owner's object.
  static FSM& CreateFSM(Component& owner);
  void AddFSMState(FSMState& state);
  void AddFSMState(std::initializer_list<FSMState*> added) {
    for (FSMState* state : added) AddFSMState(*state);
  }

  // Leaves the current state and enters this one, at once. Ignored if it is current already, or if the
  // current one is final.
  void ChangeState(FSMState* newState, const Parameters& parameters = {});
  void RevertToPreviousState();
  // Forgets the current state without leaving it.
  void ResetFSM(bool nextLevelReset);

  FSMState* GetCurrentState() const { return currentState; }
  FSMState* GetPreviousState() const { return previousState; }
  bool HasState() const { return currentState != nullptr; }
  const std::vector<FSMState*>& GetStates() const { return states; }
  int GetCurrentStateIndex() const;
  FSMState* GetStateFromIndex(int index) const;
  // Grows by one physics step a frame, however long the frame is.
  float GetTimeInCurrentState() const { return timeInCurrentState; }
  // The state has changed since the last frame's call.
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
