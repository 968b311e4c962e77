#include <gmock/gmock.h>

#include "core/log/Debugger.h"
#include "map/flow/FlowManager.h"
#include "platform/describe/Describe.h"
#include "platform/describe/Family.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

// What the steps have done, and what each does when it is its turn: '.' is over at once, 'w' waits for the
// test, 'n' has nothing to do, '!' fails.
std::string trace;
std::map<char, char> manners;

template <char NAME>
class Letter : public FlowAction {
 public:
  static void Describe(ClassDescription& is) { is.Named(std::string(1, NAME)); }

  bool CheckCondition() override { return manners[NAME] != 'n'; }
  void Action() override {
    trace += NAME;
    if (manners[NAME] == '!') throw std::runtime_error("a broken step");
    if (manners[NAME] != 'w') ActionCompleted();
  }
};

class FlowManagerTest : public TestWorld {
 protected:
  FlowManagerTest() {
    RegisterGame();
    Debugger::MinimumLevel = LogLevel::Error;
    Family<Component>::All().Add<Letter<'A'>>().Add<Letter<'B'>>().Add<Letter<'C'>>().Add<Letter<'D'>>();
    trace.clear();
    manners.clear();
  }

  // Each step is its class, its group, and where its two ends lead: "A-BC".
  FlowManager& Build(std::vector<std::string> steps) {
    for (const std::string& step : steps) {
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

TEST_F(FlowManagerTest, FollowsTheTargetsOfItsSteps) {
  manners['C'] = 'n';
  Build({"A-C-", "B---", "C-AD", "D-B-"}).ExecuteFlow();
  EXPECT_EQ(trace, "ADB.") << "forward, by the unmet condition, back, and to an end although steps follow";
}

TEST_F(FlowManagerTest, TheLastOfABatchToEndDecides) {
  manners = {{'A', 'w'}, {'B', 'w'}};
  FlowManager& flow = Build({"AxD-", "BxC-", "Cy--", "Dx--"});
  flow.ExecuteFlow();
  EXPECT_EQ(flow.WaitingFor(), "A, B");
  world.Find<Letter<'B'>>()->ActionCompleted();
  world.Find<Letter<'B'>>()->ActionCompleted();
  EXPECT_EQ(flow.WaitingFor(), "A") << "a step that never ends is named";
  EXPECT_TRUE(flow.IsRunning());
  world.Find<Letter<'A'>>()->ActionCompleted();
  EXPECT_EQ(trace, "ABD.");
  EXPECT_FALSE(flow.IsRunning());
}

TEST_F(FlowManagerTest, GoesOnPastWhatIsBroken) {
  ExpectError("There is no: D in flow");
  ExpectError("\"Z\"");
  ExpectError("a broken step");
  manners['B'] = '!';
  Build({"A-D-", "Z---", "B--C", "C---"}).ExecuteFlow();
  EXPECT_EQ(trace, "ABC.");
}

TEST_F(FlowManagerTest, AnInsertedStepFollowsBothEndsOfItsReference) {
  FlowManager& flow = Build({"A-BB", "B-C-", "C---"});
  SceneObject& lesson = world.NewObject("Lesson");
  lesson.Add<Letter<'D'>>();
  flow.OnFlowPreChecks.Subscribe(&flow, [&] {
    flow.InsertAction(lesson, ClassOf(FlowActionType::ENDPOINT), {}, true, true);
    flow.InsertAction(lesson, FlowAction::ClassNamed("A"), {{FlowAction::ClassNamed("C"), nullptr, ""}}, true,
                      true);
  });
  flow.ExecuteFlow();
  manners['A'] = 'n';
  flow.ExecuteFlow();
  EXPECT_EQ(trace, "ADC.DC.");
  EXPECT_EQ(flow.Object().ChildCount(), 4) << "the first run's copy is gone";
}

TEST_F(FlowManagerTest, AnInsertedStepWaitsForAllThatRunWithItsReference) {
  manners['B'] = 'w';
  FlowManager& flow = Build({"AxC-", "BxC-", "C---"});
  SceneObject& lesson = world.NewObject("Lesson");
  lesson.Add<Letter<'D'>>();
  flow.OnFlowPreChecks.Subscribe(&flow, [&] {
    flow.InsertAction(lesson, FlowAction::ClassNamed("A"), {{FlowAction::ClassNamed("C"), nullptr, ""}}, true,
                      true);
  });
  flow.ExecuteFlow();
  EXPECT_EQ(trace, "AB");
  world.Find<Letter<'B'>>()->ActionCompleted();
  EXPECT_EQ(trace, "ABDC.");
}

// A target with a slip of the pen would end the flow with the map still locked.
TEST_F(FlowManagerTest, TheMapsFlowLeadsOnFromEveryStep) {
  const std::vector<ActionData>& steps = Resources::All().Find<FlowManagerData>("data/MapFlow")->ActionData;
  for (auto step = steps.begin(); step + 1 != steps.end(); ++step) {
    EXPECT_TRUE(FlowAction::ClassNamed(step->type)) << step->type;
    for (const std::string& target : {step->ActionCompleted, step->ConditionNotMet})
      EXPECT_NE(std::ranges::find(step + 1, steps.end(), target, &ActionData::type), steps.end())
          << step->type;
  }
}

}  // namespace

}  // namespace qv
