#include "core/FSM.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

// Writes down what happens to it.
struct Chapter : FSM::FSMState {
  Chapter(std::string name, std::vector<std::string>& story) : name(std::move(name)), story(story) {}

  void Enter(const FSM::Parameters& parameters) override {
    FSMState::Enter(parameters);
    story.push_back("+" + name);
    if (FSMState* next = std::exchange(goesOnTo, nullptr)) ChangeState(next);
  }
  void Exit(FSMState* nextState) override {
    FSMState::Exit(nextState);
    story.push_back("-" + name);
  }
  std::string ToString() const override { return name; }
  using FSMState::CreateSubFSM;

  std::string name;
  std::vector<std::string>& story;
  FSMState* goesOnTo = nullptr;
};

class FSMTest : public TestWorld {
 protected:
  struct Owner : Component {};

  std::vector<std::string> story;
  Chapter a{"a", story}, b{"b", story}, c{"c", story};
  Owner& owner = world.NewObject("Machine").Add<Owner>();
  FSM& machine = FSM::CreateFSM(owner);

  std::string Story() {
    std::string text;
    for (const std::string& event : std::exchange(story, {})) text += event;
    return text;
  }
};

TEST_F(FSMTest, StartsInTheFirstInitialStateAndIgnoresAChangeToItself) {
  b.initialState = c.initialState = true;
  machine.AddFSMState({&a, &b, &c});
  EXPECT_FALSE(machine.HasState());
  Step();
  machine.ChangeState(&b);
  EXPECT_EQ(Story(), "+b");
  machine.RevertToPreviousState();
  EXPECT_EQ(machine.GetCurrentStateIndex(), 1);
  b.recursiveState = true;
  machine.ChangeState(&b);
  EXPECT_EQ(Story(), "-b+b");
}

TEST_F(FSMTest, CarriesOutAChangeFromWithinAChange) {
  machine.AddFSMState({&a, &b, &c});
  std::string heard;
  machine.OnStateChange.Subscribe(&owner, [&](FSM::FSMState* from, FSM::FSMState* to) {
    heard += (from ? from->ToString() : "") + ">" + to->ToString() + " ";
  });
  machine.ChangeState(&a);
  b.goesOnTo = &c;
  machine.ChangeState(&b);
  EXPECT_EQ(Story(), "+a-a+b-b+c");
  EXPECT_EQ(heard, ">a b>c b>c ");
  EXPECT_EQ(machine.GetCurrentState(), &c);
  EXPECT_EQ(machine.GetPreviousState(), &b);
}

TEST_F(FSMTest, RunsMachinesWithinAStateOnlyWhileThatLasts) {
  machine.AddFSMState({&a, &b});
  FSM& inner = a.CreateSubFSM(owner);
  inner.AddFSMState(c);
  machine.ChangeState(&a);
  inner.ChangeState(&c);
  machine.ChangeState(&b);
  EXPECT_EQ(Story(), "+a+c-c-a+b");
  EXPECT_FALSE(inner.HasState());
  EXPECT_FALSE(inner.IsEnabled());
}

TEST_F(FSMTest, NeverLeavesAFinalStateUntilItIsReset) {
  a.finalState = true;
  machine.AddFSMState({&a, &b});
  machine.ChangeState(&a);
  machine.ChangeState(&b);
  EXPECT_EQ(Story(), "+a");
  machine.ResetFSM(false);
  machine.ChangeState(&b);
  EXPECT_EQ(Story(), "+b");
}

TEST_F(FSMTest, CountsItsTimeInPhysicsStepsWhateverTheFramesLast) {
  machine.AddFSMState(a);
  Step();
  machine.ChangeState(&a);
  EXPECT_TRUE(machine.IsGoingToChangeStateAtFrame());
  frameTime = 0.5f;
  Step(3);
  EXPECT_FLOAT_EQ(machine.GetTimeInCurrentState(), 3 * world.clock.physicsStep);
  EXPECT_FALSE(machine.IsGoingToChangeStateAtFrame());
}

}  // namespace
}  // namespace qv
