/*
 * Tests the animator with small graphs written as JSON, at a low and a high frame rate. The
 * fixture builds an object with a child to be moved. Clip calls, state scripts and waiting
 * routines append short marks to one shared string, so comparing that string checks both what
 * happened and in which order. The string is cleared for each test, and some tests also empty it
 * between their steps.
 */
#include <nlohmann/json.hpp>

#include "platform/animate/Animator.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

std::string story;  // what clips and hooks did, in order

// Offers a color and a whole number as targets for tracks. A path such as "Portrait.color.a" in a
// graph relies on the names given here.
struct Portrait : Component {
  static void Describe(ClassDescription& is) {
    is.Named("Portrait");
    is.Field("color", &Portrait::color);
    is.Field("frame", &Portrait::frame);
  }
  Color color{1, 1, 1, 1};
  int frame = 0;
};

// Receives the calls of clips through the method names registered here, and hosts routines that
// wait for an animator.
struct Hero : Component {
  static void Describe(ClassDescription& is) {
    is.Named("Hero");
    is.Method("Step", &Hero::Step);
    is.Method("Say", &Hero::Say);
    is.Method("Count", &Hero::Count);
    is.Method("Leave", &Hero::Leave);
    is.Method("Fail", &Hero::Fail);
    is.Method("Act", &Hero::Act);
  }
  void Step() { story += 's'; }
  void Say(std::string text) { story += text; }
  void Count(int number) { story += std::to_string(number); }
  // Switches the state from within a call, while later calls of the same clip are still due.
  void Leave() { Object().Find<Animator>()->Play("Away"); }
  void Act() { act(); }
  // Shared by all heroes, so it outlives the one whose clip calls it. A test has to assign it
  // before "Act" is due, because an empty function throws.
  static inline std::function<void()> act;
  void Fail() { throw std::runtime_error("a failing call"); }
  // Adds yes if the event arrives and no if the wait ends without it. The parameters are taken by
  // value because the routine goes on after the caller's arguments are gone.
  Routine Wait(Ref<Animator> animator, std::string method, char yes, char no) {
    bool came = co_await ClipEvent(animator, method);
    story += came ? yes : no;
  }
  // Works like Wait for the end of a state, but calls the animator directly and so needs one that
  // exists when the routine starts.
  Routine WaitForEnd(Ref<Animator> animator, std::string state, char yes, char no) {
    bool came = co_await animator->StateEnded(state);
    story += came ? yes : no;
  }
};

// Runs its function from the started hook, which leaves the test time to assign it after adding
// the component.
struct Starter : Component {
  void WhenStarted() override { act(); }
  std::function<void()> act;
};

// Marks entering as "A>" and leaving as "<A" for the mark "A", so the string shows how state
// changes and calls interleave.
struct Script : StateScript {
  static void Describe(ClassDescription& is) {
    is.Named("Script");
    is.Field("mark", &Script::mark);
  }
  void WhenEntered(Animator&, int) override { story += mark + ">"; }
  void WhenLeft(Animator&, int) override { story += "<" + mark; }
  void WhenDestroyed() override { story += "x"; }
  std::string mark;
};

class AnimatorTest : public TestWorld, public ::testing::WithParamInterface<float> {
 protected:
  AnimatorTest() {
    // The parameter is the frame rate: 20 gives steps of 0.05 seconds, 144 gives about 0.007.
    frameTime = 1 / GetParam();
    story.clear();
    // Graphs refer to the script by name, so it has to be registered before Make reads one.
    ClassRegistry<StateScript>::All().Add<Script>();
  }

  // Creates an object with a child "Model", and an animator with the graph in the text.
  Animator& Make(const char* text) {
    Reading reading("test");
    Json json;
    auto graph = std::make_unique<AnimatorGraph>();
    EXPECT_TRUE(ParseJson(text, json, reading) && ReadRecord(json, *graph, reading));
    graph->Finish(reading);
    SceneObject& object = world.NewObject("Thing");
    hero = &object.Add<Hero>();
    model = &world.NewObject("Model", &object);
    picture = &model->Add<Portrait>();
    // The animator is added while the object is inactive, so that it has its graph by the time
    // activation starts it.
    object.SetActive(false);
    Animator& animator = object.Add<Animator>();
    // The counter gives every graph of a test its own name, since one test may make several
    // animators.
    animator.graph = &Resources::All().Add("animators/" + std::to_string(++made), std::move(graph));
    object.SetActive(true);
    return animator;
  }

  int made = 0;
  // These point to the parts of the object made last. A test that makes several must keep its own
  // references, as the next Make replaces them.
  Hero* hero = nullptr;
  SceneObject* model = nullptr;
  Portrait* picture = nullptr;
};

INSTANTIATE_TEST_SUITE_P(FrameRates, AnimatorTest, ::testing::Values(20.0f, 144.0f));

// Objects that are activated in the middle of a frame, by a clip call or by a started hook, must
// show the first key of their clip in that same frame. One step later at 20 frames per second,
// alpha would already be about 0.05 / 0.3 = 0.17.
TEST_P(AnimatorTest, AppliesPoseInFrameOfActivation) {
  const char* fadesIn =
      R"({"states": {"Go": {"moves": {"Model": {"Portrait.color.a": [[0, 0], [0.3, 1]]}}}}})";
  SceneObject& first = Make(fadesIn).Object();
  const Portrait& ofFirst = *picture;
  first.SetActive(false);
  SceneObject& second = Make(fadesIn).Object();
  const Portrait& ofSecond = *picture;
  second.SetActive(false);

  Make(R"({"states": {"Go": {"moves": {".": {"at.x": [[0, 0], [0.1, 1]]}}, "calls": [{"method": "Act"}]}}})");
  Hero::act = [&] {
    first.SetActive(true);
    world.NewObject("Starter").Add<Starter>().act = [&] { second.SetActive(true); };
  };
  // Stops right after the frame of the activation. The limit ends the loop if the call does not
  // come; at 144 frames per second 0.1 seconds take about 15 frames.
  for (int frames = 0; !first.IsActive() && frames < 99; ++frames) Step();
  EXPECT_EQ(ofFirst.color.a, 0);
  EXPECT_EQ(ofSecond.color.a, 0);
}

TEST_P(AnimatorTest, ClipsInterpolateValuesAndStopWhenFinished) {
  Make(R"({"states": {"Go": {"moves": {
    "Model": {"at": [[0, [0, 0, 0]], [1, [4, 2, 0]]], "scale": [[0, 1], [1, 3]], "Portrait.color.a": [[0, 1], [1, 0]],
              "Portrait.frame": [[0, 0], [0.5, 7, "Step"]]},
    ".": {"angles.z": [[0, 0], [1, 90, "InQuad"]]}}}}})");
  Step();
  StepSeconds(0.5f);
  // The single step before adds a frame to the half second. As x rises by 4 per second, one frame
  // is worth 4 * frameTime; the scale rises by 2 per second.
  EXPECT_NEAR(model->Place().LocalPosition().x, 2, 4 * frameTime + 0.01f);
  EXPECT_NEAR(model->Place().LocalScale().z, 2, 2 * frameTime + 0.01f);
  EXPECT_EQ(picture->frame, 7);
  StepSeconds(0.6f);
  EXPECT_EQ(model->Place().LocalPosition(), vec3(4, 2, 0));
  EXPECT_EQ(picture->color, Color(1, 1, 1, 0));
  EXPECT_NEAR(hero->Place().LocalAngles().z, 90, 0.01f);
  picture->color.a = 0.5f;
  Step(3);
  EXPECT_EQ(picture->color.a, 0.5f);  // a finished clip writes no values
}

// The calls are listed out of order and must run by time: "1" at 0, the failing one at 0.01, then
// those at 0.02 in their listed order. At 20 frames per second all of them fall into a single
// step.
TEST_P(AnimatorTest, RunsAllCallsInOrderBeforeLeavingState) {
  ExpectError("a failing call");
  Animator& animator = Make(R"({"states": {
    "A": {"next": "B", "scripts": [{"is": "Script", "mark": "A"}], "calls": [
      {"time": 0.02, "method": "Say", "text": "b"}, {"time": 0, "method": "Count", "number": 1},
      {"time": 0.01, "method": "Fail"}, {"time": 0.02, "method": "Leave"}, {"time": 0.02, "method": "Step"}]},
    "Away": {"scripts": [{"is": "Script", "mark": "Away"}]},
    "B": {}}})");
  EXPECT_EQ(story, "A>");
  StepSeconds(0.2f);
  // The failure does not stop the calls after it, and "s" still comes although Leave has already
  // changed the state.
  EXPECT_EQ(story, "A>1b<AAway>s");  // Leave has switched to "Away" instead of "B"
  EXPECT_TRUE(animator.IsIn("Base Layer.Away"));
  animator.Object().DestroyNow();
  EXPECT_TRUE(story.ends_with("x"));
}

TEST_P(AnimatorTest, TriggersStaySetUntilUsed) {
  Animator& animator = Make(R"({"parameters": {"Speed": 1},
    "states": {"Idle": {"loop": true, "length": 1, "transitions": [{"to": "Run", "when": "Speed > 2 & !Tired"}]},
               "Hit": {"length": 0.3, "next": "Idle"}, "Run": {}},
    "transitions": [{"to": "Hit", "when": "Hit"}]})");
  // Names that the graph does not use must not change the state.
  animator.Set("Nonsense", 1);
  animator.Trigger("Nonsense");
  animator.Trigger("Hit");
  animator.ResetTrigger("Hit");
  Step(2);
  EXPECT_EQ(animator.State(), "Idle");

  animator.SetEnabled(false);
  // A trigger set while the animator is disabled has to wait and take effect once it is enabled.
  animator.Trigger("Hit");
  StepSeconds(0.5f);
  EXPECT_EQ(animator.State(), "Idle");
  animator.SetEnabled(true);
  Step();
  EXPECT_EQ(animator.State(), "Hit");
  // "Hit" lasts 0.3 seconds. Triggered again after 0.2, it is only 0.2 seconds old at the next
  // check although 0.4 have passed, and the last 0.2 take it past its end.
  StepSeconds(0.2f);
  animator.Trigger("Hit");  // restarts the state
  StepSeconds(0.2f);
  EXPECT_EQ(animator.State(), "Hit");
  StepSeconds(0.2f);
  EXPECT_EQ(animator.State(), "Idle");

  animator.Set("Hit", true);  // a bool with the same name
  Step();
  EXPECT_EQ(animator.State(), "Hit");
  animator.Set("Hit", false);
  animator.Set("Tired", true);
  animator.Set("Speed", 3);
  // Long enough for "Hit" to end. Speed 3 would allow "Run", but Tired still blocks it.
  StepSeconds(0.4f);
  EXPECT_EQ(animator.State(), "Idle");
  animator.Set("Tired", false);
  Step();
  EXPECT_EQ(animator.State(), "Run");

  // Reactivation returns to the first state and to the Speed given in the graph.
  animator.Object().SetActive(false);
  animator.Object().SetActive(true);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(animator.Get("Speed"), 1);

  // Activation also resets an animator that was disabled before. Parameters that are set while it is inactive
  // are kept.
  animator.Play("Run");
  animator.SetEnabled(false);
  animator.Object().SetActive(false);
  animator.Set("Speed", 2);
  animator.Object().SetActive(true);
  animator.SetEnabled(true);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(animator.Get("Speed"), 2);
}

TEST_P(AnimatorTest, LoopsRepeatCallsAndChainedStatesKeepTime) {
  Make(R"({"states": {"A": {"loop": true, "length": 0.25, "calls": [{"time": 0, "method": "Step"}]}}})");
  Step();
  StepSeconds(1.1f);
  // The call at time 0 runs at the start and again at 0.25, 0.5, 0.75 and 1 second, which makes
  // five.
  EXPECT_EQ(story, "sssss");

  // The first hero would otherwise go on adding marks from its loop.
  hero->Object().DestroyNow();
  story.clear();
  Animator& chain =
      Make(R"({"states": {"A": {"length": 0.33, "next": "B"}, "B": {"length": 0.33, "next": "C"},
                                        "C": {"length": 0.33, "calls": [{"method": "Step"}]}}})");
  // A call without a time comes at the end of its clip. "C" lasts from 0.66 to 0.99 seconds, so
  // nothing is told at 0.9 but "s" is at 1.05. A length of 0.33 is no multiple of a 0.05 second
  // step, so time left over from one state has to count for the next.
  StepSeconds(0.9f);
  EXPECT_EQ(chain.State(), "C");
  EXPECT_EQ(story, "");
  StepSeconds(0.15f);
  EXPECT_EQ(story, "s");
}

TEST_P(AnimatorTest, PlaysFromAnyTimePausesAndCrossfades) {
  Animator& animator =
      Make(R"({"states": {"Still": {}, "Open": {"moves": {"Model": {"at.x": [[0, 1], [1, 2]]}},
    "calls": [{"method": "Step"}]}}})");
  animator.Play("Open", 0, 1);
  // Applies the pose without letting time pass; x is 2 because the state was started at its end.
  animator.Update(0);
  EXPECT_EQ(model->Place().LocalPosition().x, 2);
  Step(3);
  EXPECT_EQ(story, "");  // the state was started after the time of the call

  // At speed 0 the first pose is still applied, but the call at the end of the clip is not
  // reached.
  animator.speed = 0;
  animator.Play("Open");
  StepSeconds(0.5f);
  EXPECT_EQ(model->Place().LocalPosition().x, 1);
  EXPECT_EQ(story, "");
  animator.speed = 1;
  StepSeconds(1);
  EXPECT_EQ(story, "s");

  // The fade has to start from the present 10 instead of jumping to the clip's 1. Once its 0.5
  // seconds are over, only the clip's range from 1 to 2 counts.
  model->Place().SetLocalPosition({10, 0, 0});
  animator.CrossFade("Open", 0.5f);
  Step();
  EXPECT_GT(model->Place().LocalPosition().x, 8);
  StepSeconds(0.6f);
  EXPECT_LT(model->Place().LocalPosition().x, 2);
}

TEST_P(AnimatorTest, RoutinesAwaitClipEventsAndStates) {
  Animator& animator = Make(
      R"({"states": {"Idle": {}, "Die": {"length": 0.3, "calls": [{"method": "Step"}, {"event": "Broken"}]}},
                                "transitions": [{"to": "Die", "when": "Die"}]})");
  // The routines run on another object, so that they can still report after the animator's object
  // is gone.
  Hero& other = world.NewObject("Other").Add<Hero>();
  other.Start(other.Wait(nullptr, "Step", '?', '0'));
  other.Start(other.Wait(&animator, "Missing", '?', '1'));
  other.Start(other.Wait(&animator, "Step", '2', '?'));
  other.Start(other.Wait(&animator, "Broken", 'b', '?'));
  other.Start(other.WaitForEnd(&animator, "Die", '3', '?'));
  other.Start(other.WaitForEnd(&animator, "Missing", '?', '4'));
  Step();
  // A missing animator, an event and a state that the graph does not have end their waits at once
  // instead of blocking forever.
  EXPECT_EQ(story, "014");
  animator.Trigger("Die");
  StepSeconds(0.5f);
  // The hero's own method runs before the routine that waits for it. "Broken" is a mere event
  // without a method, and it still wakes its routine.
  EXPECT_EQ(story, "014s2b3");

  other.Start(other.Wait(&animator, "Step", '?', '5'));
  animator.Object().Destroy();
  Step(2);
  EXPECT_EQ(story, "014s2b35");
}

TEST_P(AnimatorTest, DeactivationEndsWaitingRoutines) {
  Animator& animator = Make(R"({"states": {"Die": {"length": 0.3, "calls": [{"method": "Step"}]}}})");
  Hero& other = world.NewObject("Other").Add<Hero>();
  // Disabling the animator must leave the routine waiting, while deactivating its object must end
  // the wait, whether or not the animator was disabled before.
  for (bool isFrozen : {false, true}) {
    other.Start(other.Wait(&animator, "Step", '?', '0'));
    if (isFrozen) animator.SetEnabled(false);
    Step(2);
    EXPECT_EQ(std::exchange(story, {}), "");
    animator.Object().SetActive(false);
    Step();
    EXPECT_EQ(std::exchange(story, {}), "0");
    animator.Object().SetActive(true);
  }
}

TEST_P(AnimatorTest, CallsMayDestroyTheirAnimator) {
  Animator* animator = nullptr;
  // Each way takes something from the animator while it is in the middle of a call. Were it to go
  // on to "B", the failing call would come after 0.6 seconds, within the second that is run.
  std::vector<std::function<void()>> ways = {
      [&] { animator->Object().DestroyNow(); },     [&] { animator->DestroyNow(); },
      [&] { animator->Object().SetActive(false); }, [&] { animator->SetEnabled(false); },
      [&] { animator->graph = nullptr; },           [&] { world.UnloadScene("Level"); },
  };
  for (auto& way : ways) {
    world.buildScene = [](Scene&) { return true; };
    world.LoadScene("Level", LoadMode::ADDITIVE);
    Step();
    // Make's objects have to belong to this scene, so that the last way removes them by unloading
    // it.
    world.SetActiveScene(*world.FindScene("Level"));
    animator = &Make(R"({"states": {"A": {"next": "B", "calls": [{"time": 0.1, "method": "Act"}]},
                                    "B": {"calls": [{"time": 0.5, "method": "Fail"}]}}})");
    int calls = 0;
    Hero::act = [&] { ++calls, way(); };
    StepSeconds(1);
    EXPECT_EQ(calls, 1);
    // Clears what the other ways leave behind before the scene is loaded again.
    world.UnloadScene("Level");
  }
}

TEST_P(AnimatorTest, RejectsInvalidFilesWithReason) {
  ExpectError("unknown state");
  Reading reading("broken.json");
  AnimatorGraph graph;
  Json json;
  ASSERT_TRUE(ParseJson(R"({"states": {"A": {"next": "Nowhere"}}})", json, reading));
  ReadRecord(json, graph, reading);
  // Whether "Nowhere" exists can be told only when all states have been read, so the check belongs
  // to Finish.
  graph.Finish(reading);
  EXPECT_FALSE(reading.Succeeded());

  ExpectError("unknown value \"Model.nothing\"");
  ExpectError("unknown method \"Unheard\"");
  Clip clip;
  // "at.x" is valid. The wrong field and the wrong method must both be reported by one check, so
  // it may not stop at the first error.
  clip.moves = {{".", {{"at.x", Track{{1}}}, {"Model.nothing", Track{{1}}}}}};
  clip.calls.push_back({0, "Unheard"});
  EXPECT_FALSE(clip.CheckNames("broken.json"));
}

}  // namespace
}  // namespace qv
