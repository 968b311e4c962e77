/*
 * Runs flows made of scripted one-letter steps and checks the order in which they execute. A test
 * sets how the steps behave, has the fixture turn short strings into flow data, and starts the
 * flow; the steps write their letters to one shared trace, to which the end of the flow adds a
 * dot. Behaviour has to be set before a step is reached, because the step looks it up when it
 * runs. The last test checks the real map's flow data for broken links instead.
 */
#include <gmock/gmock.h>

#include "core/log/Debugger.h"
#include "map/flow/FlowManager.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

// trace records the steps that have run. behaviours sets what each step does: '.' completes at once, 'w'
// waits for the test, 'n' does not meet its condition, and '!' throws an exception.
std::string trace;
std::map<char, char> behaviours;

template <char NAME>
class TestStep : public FlowAction {
 public:
  static void Describe(ClassDescription& is) { is.Named(std::string(1, NAME)); }

  // A letter without an entry gets a zero char here. It matches none of the special cases, so the
  // step completes at once, as with '.'.
  bool CheckCondition() override { return behaviours[NAME] != 'n'; }
  void Action() override {
    trace += NAME;
    // The letter is already in the trace by now, so a broken step still shows that it was started.
    if (behaviours[NAME] == '!') throw std::runtime_error("a broken step");
    if (behaviours[NAME] != 'w') ActionCompleted();
  }
};

class FlowManagerTest : public TestWorld {
 protected:
  FlowManagerTest() {
    RegisterGame();
    Debugger::MinimumLevel = LogLevel::Error;
    ClassRegistry<Component>::All()
        .Add<TestStep<'A'>>()
        .Add<TestStep<'B'>>()
        .Add<TestStep<'C'>>()
        .Add<TestStep<'D'>>();
    // Both are globals that outlive a test, so leftovers would change the result of the next one.
    trace.clear();
    behaviours.clear();
  }

  // Each step is written as its class, its group, the step that follows it, and the step that follows if its
  // condition is not met, such as "A-BC".
  FlowManager& Build(std::vector<std::string> steps) {
    for (const std::string& step : steps) {
      // A '-' turns into an empty name, so "B---" has no group and no target, and the flow ends
      // after it.
      const auto name = [&](int place) { return step[place] == '-' ? "" : step.substr(place, 1); };
      data.ActionData.push_back({"", name(0), name(1), name(2), name(3)});
    }
    auto& flow = world.NewObject("Flow").Add<FlowManager>();
    flow.flowManagerData = &data;
    flow.OnFlowCompleted.Subscribe(&flow, [] { trace += "."; });
    flow.Init();
    return flow;
  }

  FlowManagerData data;
};

TEST_F(FlowManagerTest, FollowsStepTargets) {
  // C leaves no letter in the trace, because its action does not run; its second target, D, is
  // taken instead.
  behaviours['C'] = 'n';
  Build({"A-C-", "B---", "C-AD", "D-B-"}).ExecuteFlow();
  EXPECT_EQ(trace, "ADB.")
      << "A must lead past C, whose condition is not met, to D and back to B, which ends the flow";
}

TEST_F(FlowManagerTest, LastCompletedStepOfGroupDecides) {
  behaviours = {{'A', 'w'}, {'B', 'w'}};
  FlowManager& flow = Build({"AxD-", "BxC-", "Cy--", "Dx--"});
  flow.ExecuteFlow();
  EXPECT_EQ(flow.WaitingFor(), "A, B");
  world.Find<TestStep<'B'>>()->ActionCompleted();
  // Completing B twice must count once, or the group would seem finished while A still waits.
  world.Find<TestStep<'B'>>()->ActionCompleted();
  EXPECT_EQ(flow.WaitingFor(), "A");
  EXPECT_TRUE(flow.IsRunning());
  // A is the last of its group to finish, so its target D runs and B's target C does not.
  world.Find<TestStep<'A'>>()->ActionCompleted();
  EXPECT_EQ(trace, "ABD.");
  EXPECT_FALSE(flow.IsRunning());
}

TEST_F(FlowManagerTest, SkipsBrokenSteps) {
  ExpectError("There is no: D in flow");
  ExpectError("\"Z\"");
  ExpectError("a broken step");
  behaviours['B'] = '!';
  // A's target D is not in the list and Z has no class, yet the flow goes on to B. C must still
  // run after B has thrown.
  Build({"A-D-", "Z---", "B--C", "C---"}).ExecuteFlow();
  EXPECT_EQ(trace, "ABC.");
}

TEST_F(FlowManagerTest, InsertedStepFollowsBothOutcomesOfItsReference) {
  FlowManager& flow = Build({"A-BB", "B-C-", "C---"});
  SceneObject& tutorial = world.NewObject("Tutorial");
  tutorial.Add<TestStep<'D'>>();
  // The handler runs again in the second run, so D is inserted anew each time.
  flow.OnFlowPreChecks.Subscribe(&flow, [&] {
    flow.InsertAction(tutorial, ClassOf(FlowActionType::ENDPOINT), {}, true, true);
    flow.InsertAction(tutorial, FlowAction::ClassNamed("A"), {{FlowAction::ClassNamed("C"), nullptr, ""}},
                      true, true);
  });
  flow.ExecuteFlow();
  behaviours['A'] = 'n';
  flow.ExecuteFlow();
  // D leads to C, so B is passed over, both when A has run and when A's condition is not met.
  EXPECT_EQ(trace, "ADC.DC.");
  EXPECT_EQ(flow.Object().ChildCount(), 4) << "the first run's copy of the inserted step must be deleted";
}

TEST_F(FlowManagerTest, InsertedStepWaitsForTheWholeGroup) {
  behaviours['B'] = 'w';
  FlowManager& flow = Build({"AxC-", "BxC-", "C---"});
  SceneObject& tutorial = world.NewObject("Tutorial");
  tutorial.Add<TestStep<'D'>>();
  flow.OnFlowPreChecks.Subscribe(&flow, [&] {
    flow.InsertAction(tutorial, FlowAction::ClassNamed("A"), {{FlowAction::ClassNamed("C"), nullptr, ""}},
                      true, true);
  });
  flow.ExecuteFlow();
  // D was inserted after A alone, but must not start while B, of the same group, is waiting.
  EXPECT_EQ(trace, "AB");
  world.Find<TestStep<'B'>>()->ActionCompleted();
  EXPECT_EQ(trace, "ABDC.");
}

// A misspelt target would end the flow with the map still locked.
TEST_F(FlowManagerTest, MapFlowHasValidTargets) {
  const std::vector<ActionData>& steps = Resources::All().Find<FlowManagerData>("data/MapFlow")->ActionData;
  // The search starts behind the step itself, so a target that points backwards fails too. The
  // last entry is left out, as nothing can follow it.
  for (auto step = steps.begin(); step + 1 != steps.end(); ++step) {
    EXPECT_TRUE(FlowAction::ClassNamed(step->type)) << step->type;
    for (const std::string& target : {step->ActionCompleted, step->ConditionNotMet})
      EXPECT_NE(std::ranges::find(step + 1, steps.end(), target, &ActionData::type), steps.end())
          << step->type;
  }
}

}  // namespace

}  // namespace qv
