/*
 * Tests in which order a state machine leaves and enters its states. RecordingState appends
 * "+name" or "-name" to a list shared by the states, and Events() returns this list as one text
 * and empties it, so a comparison covers what happened since the previous one.
 */
#include "core/FSM.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

// A state that records when it is entered and left.
struct RecordingState : FSM::FSMState {
  RecordingState(std::string name, std::vector<std::string>& events)
      : name(std::move(name)), events(events) {}

  void Enter(const FSM::Parameters& parameters) override {
    FSMState::Enter(parameters);
    events.push_back("+" + name);
    // The field is cleared before the change, so entering this state again does not repeat it. The
    // event is recorded first, which gives "+b-b+c".
    if (FSMState* next = std::exchange(nextOnEnter, nullptr)) ChangeState(next);
  }
  void Exit(FSMState* nextState) override {
    FSMState::Exit(nextState);
    events.push_back("-" + name);
  }
  std::string ToString() const override { return name; }
  using FSMState::CreateSubFSM;

  std::string name;
  std::vector<std::string>& events;
  FSMState* nextOnEnter = nullptr;
};

class FSMTest : public TestWorld {
 protected:
  struct Owner : Component {};

  std::vector<std::string> events;
  RecordingState a{"a", events}, b{"b", events}, c{"c", events};
  // Declared before machine, because fields are initialized in this order and the machine needs
  // its owner.
  Owner& owner = world.NewObject("Machine").Add<Owner>();
  FSM& machine = FSM::CreateFSM(owner);

  std::string Events() {
    std::string text;
    for (const std::string& event : std::exchange(events, {})) text += event;
    return text;
  }
};

TEST_F(FSMTest, StartsInInitialStateAndIgnoresSelfTransition) {
  // With two initial states, the first in the list wins, and it is entered at the first step, not
  // when it is added.
  b.initialState = c.initialState = true;
  machine.AddFSMState({&a, &b, &c});
  EXPECT_FALSE(machine.HasState());
  Step();
  machine.ChangeState(&b);
  EXPECT_EQ(Events(), "+b");
  // There is no previous state yet, so b at index 1 stays current.
  machine.RevertToPreviousState();
  EXPECT_EQ(machine.GetCurrentStateIndex(), 1);
  b.recursiveState = true;
  machine.ChangeState(&b);
  EXPECT_EQ(Events(), "-b+b");
}

TEST_F(FSMTest, AllowsStateChangeDuringTransition) {
  machine.AddFSMState({&a, &b, &c});
  std::string heard;
  machine.OnStateChange.Subscribe(&owner, [&](FSM::FSMState* from, FSM::FSMState* to) {
    heard += (from ? from->ToString() : "") + ">" + to->ToString() + " ";
  });
  machine.ChangeState(&a);
  b.nextOnEnter = &c;
  machine.ChangeState(&b);
  EXPECT_EQ(Events(), "+a-a+b-b+c");
  // The inner change finishes first and reports b>c. The outer one reports afterwards and uses the
  // states of that moment, so b>c is heard twice and a>b is not.
  EXPECT_EQ(heard, ">a b>c b>c ");
  EXPECT_EQ(machine.GetCurrentState(), &c);
  EXPECT_EQ(machine.GetPreviousState(), &b);
}

TEST_F(FSMTest, StopsSubMachineWhenStateExits) {
  machine.AddFSMState({&a, &b});
  FSM& inner = a.CreateSubFSM(owner);
  inner.AddFSMState(c);
  machine.ChangeState(&a);
  inner.ChangeState(&c);
  machine.ChangeState(&b);
  // The inner state is left before the outer one that contains it.
  EXPECT_EQ(Events(), "+a+c-c-a+b");
  EXPECT_FALSE(inner.HasState());
  EXPECT_FALSE(inner.IsEnabled());
}

TEST_F(FSMTest, StaysInFinalStateUntilReset) {
  a.finalState = true;
  machine.AddFSMState({&a, &b});
  machine.ChangeState(&a);
  machine.ChangeState(&b);
  EXPECT_EQ(Events(), "+a");
  // Leaves the final state without calling its Exit, so "-a" does not appear below.
  machine.ResetFSM(false);
  machine.ChangeState(&b);
  EXPECT_EQ(Events(), "+b");
}

TEST_F(FSMTest, CountsStateTimeInPhysicsSteps) {
  machine.AddFSMState(a);
  Step();
  machine.ChangeState(&a);
  EXPECT_TRUE(machine.IsGoingToChangeStateAtFrame());
  // Long frames must not matter: three steps count as three physics steps, not as 1.5 seconds.
  frameTime = 0.5f;
  Step(3);
  EXPECT_FLOAT_EQ(machine.GetTimeInCurrentState(), 3 * world.clock.physicsStep);
  EXPECT_FALSE(machine.IsGoingToChangeStateAtFrame());
}

}  // namespace
}  // namespace qv
