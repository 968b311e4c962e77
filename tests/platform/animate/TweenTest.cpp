/*
 * Tests tweens and sequences by stepping a world and comparing positions, scales and the callbacks
 * that ran. Many tests take a single step first, so that a new tween has begun before its time is
 * measured. Checks in mid-movement allow for about a frame of error, while final values are mostly
 * compared exactly. Besides plain movement, the tests cover tweens that are stopped, aimed anew,
 * awaited, overlapped or destroyed from their own callbacks.
 */
#include "platform/animate/Tweens.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

struct Host : Component {};

// All tests run at a low and at a high frame rate.
class TweenTest : public TestWorld, public ::testing::WithParamInterface<float> {
 protected:
  // The parameter is the frame rate, so steps last 0.05 or about 0.007 seconds.
  TweenTest() { frameTime = 1 / GetParam(); }

  SceneObject& thing = world.NewObject("Thing");
  Host& host = thing.Add<Host>();

  float X() const { return thing.Place().Position().x; }
};

INSTANTIATE_TEST_SUITE_P(FrameRates, TweenTest, ::testing::Values(20.0f, 144.0f));

TEST_P(TweenTest, MovesForItsDurationAfterDelay) {
  std::vector<std::string> calls;
  Tween move = MoveTo(thing, {4, 0, 0}, 1)
                   .Ease(LINEAR)
                   .Delay(0.5f)
                   .WhenBegun([&] { calls.push_back("begun"); })
                   .Then([&] { calls.push_back("arrived"); });
  thing.Place().SetPosition({2, 0, 0});  // the tween starts from its target's position after the delay
  StepSeconds(0.45f);
  EXPECT_EQ(X(), 2);
  EXPECT_TRUE(calls.empty());
  // One second has passed: 0.5 of delay and half of the movement from 2 to 4, which gives 3. At 2
  // units per second, a frame of error is worth 2 * frameTime.
  StepSeconds(0.55f);
  EXPECT_NEAR(X(), 3, 2 * frameTime + 0.001f);
  StepSeconds(0.5f);
  EXPECT_EQ(X(), 4);
  EXPECT_EQ(calls, (std::vector<std::string>{"begun", "arrived"}));
  EXPECT_FALSE(move.IsPlaying());
}

TEST_P(TweenTest, CalculatesDurationFromSpeed) {
  Tween move = MoveLocalTo(thing, {3, 4, 0}, AtSpeed(10));
  Tween turn = RotateTo(thing, {0, 0, 350}, AtSpeed(20));
  Tween spin = RotateTo(world.NewObject("Spinner"), {0, 0, 360}, AtSpeed(90), RotationMode::FULL);
  // The distance depends on where a tween starts, so durations are read after it has begun. The
  // move covers 5 units at 10 per second, the turn 10 degrees at 20, and the full spin 360 degrees
  // at 90.
  Step();
  EXPECT_NEAR(move.Duration(), 0.5f, 1e-4f);
  EXPECT_NEAR(turn.Duration(), 0.5f, 1e-3f);  // the shorter way round
  EXPECT_NEAR(spin.Duration(), 4, 1e-4f);
  StepSeconds(0.55f);
  EXPECT_NEAR(thing.Place().Angles().z, 350, 0.01f);
}

TEST_P(TweenTest, SequencesPlayInOrderLoopAndPingPong) {
  SceneObject& other = world.NewObject("Other");
  std::string story;
  TweenSequence sequence(thing);
  // One round takes 1.5 seconds: 0.5, then 2 units at speed 4 for another 0.5 with the scaling
  // alongside, a pause of 0.25 and a last move of 0.25.
  sequence.Append(MoveTo(thing, {1, 0, 0}, 0.5f).Then([&] { story += 'a'; }))
      .Append(MoveTo(thing, {3, 0, 0}, AtSpeed(4)).Then([&] { story += 'b'; }))
      .Join(ScaleTo(other, 2, 0.2f))
      .Wait(0.25f)
      .Call([&] { story += 'c'; })
      .Append(MoveTo(thing, {3, 1, 0}, 0.25f));
  sequence.Loop(2);
  Step();
  // Half of the second move is done, and the scaling that began with it has ended after 0.2
  // seconds.
  StepSeconds(0.5f + 0.25f);
  EXPECT_GT(X(), 1);
  EXPECT_EQ(other.Place().LocalScale().x, 2);
  StepSeconds(0.8f);
  EXPECT_EQ(story, "abc");
  EXPECT_LT(X(), 1);  // the second loop has started from the beginning
  EXPECT_EQ(thing.Place().Position().y, 0);
  StepSeconds(1.5f);
  EXPECT_EQ(story, "abcabc");
  EXPECT_EQ(thing.Place().Position(), vec3(3, 1, 0));

  TweenSequence swing(thing);
  swing.Append(MoveTo(thing, {5, 1, 0}, 0.5f)).Append(MoveTo(thing, {5, 2, 0}, 0.5f)).PingPong();
  // One second forth and one back lead to the start again, where x is 3.
  StepSeconds(2);
  EXPECT_NEAR(X(), 3, 0.2f);
  swing.Rewind();
  EXPECT_EQ(thing.Place().Position(), vec3(3, 1, 0));
  swing.Kill();
}

TEST_P(TweenTest, CanBeKilledCompletedRewoundAndRetargeted) {
  int arrivals = 0;
  auto count = [&] { ++arrivals; };
  Tween killed = MoveTo(thing, {10, 0, 0}, 1).Ease(LINEAR).Then(count);
  Step();
  StepSeconds(0.5f);
  killed.Kill();
  float there = X();
  Step(3);
  EXPECT_EQ(X(), there);
  EXPECT_EQ(arrivals, 0);

  // Completing a tween before any step puts the object at the target at once and runs the callback
  // once.
  MoveTo(thing, {7, 0, 0}, 1).Then(count).Complete();
  EXPECT_EQ(X(), 7);
  EXPECT_EQ(arrivals, 1);

  Tween again = MoveTo(thing, {9, 0, 0}, 0.5f).Delay(0.5f).Then(count);
  Step();
  // The delay of 0.5 seconds is over and the movement is half done, so Rewind has a distance to
  // undo.
  StepSeconds(0.75f);
  again.Rewind();
  EXPECT_EQ(X(), 7);
  Step();
  StepSeconds(0.45f);
  EXPECT_EQ(X(), 7);  // the delay starts again
  StepSeconds(0.6f);
  EXPECT_EQ(X(), 9);

  // A tween still approaches its target if it is aimed again in every frame.
  Tween chase = MoveTo(thing, {0, 0, 0}, 0.5f).Ease(LINEAR);
  // Every Aim grants a new 0.5 seconds, so the tween does not get to its end here. It has to close
  // in a little with each step instead of starting over without moving.
  for (float passed = 0; passed < 3; passed += frameTime) {
    Step();
    chase.Aim(vec3(20, 0, 0), 0.5f);
  }
  EXPECT_GT(X(), 19);
}

TEST_P(TweenTest, EndsWithItsTargetWithoutCompleting) {
  // The flags start with the opposite of what is expected, so that awaited shows that the routine
  // really resumed with false.
  bool arrived = false, awaited = true, listened = false;
  struct Waiter : Component {
    Routine Wait(Tween tween, bool* result) { *result = co_await tween; }
    // Each await yields true for a tween that arrived, so two completed moves add up to 2.
    Routine Walk(int* steps) {
      vec3 there(1, 0, 0), back(0);
      *steps += co_await MoveTo(this, there, 0.1f).Ease(LINEAR);
      *steps += co_await MoveTo(this, back, AtSpeed(10));
    }
  };
  Waiter& waiter = world.NewObject("Waiter").Add<Waiter>();
  Tween move = MoveTo(thing, {1, 0, 0}, 0.5f).Then([&] { arrived = true; });
  waiter.Start(waiter.Wait(move, &awaited));
  thing.SetActive(false);
  StepSeconds(0.3f);
  EXPECT_GT(X(), 0);  // inactive objects keep moving
  thing.Destroy();
  StepSeconds(0.5f);
  EXPECT_FALSE(arrived || awaited || move.IsPlaying());

  SceneObject& second = world.NewObject("Second");
  Host& listener = world.NewObject("Listener").Add<Host>();
  Tween good = MoveTo(second, {1, 0, 0}, 0.2f).Then(&listener, [&] { listened = true; });
  waiter.Start(waiter.Wait(good, &awaited));
  // Only the callback is bound to the listener. The tween has to finish and wake the waiting
  // routine without it.
  listener.Object().DestroyNow();
  StepSeconds(0.3f);
  EXPECT_TRUE(awaited);
  EXPECT_FALSE(listened);

  int steps = 0;
  waiter.Start(waiter.Walk(&steps));
  StepSeconds(0.4f);
  EXPECT_EQ(steps, 2);
}

TEST_P(TweenTest, NewerTweenWinsAndErrorsAreContained) {
  ExpectError("broken step");
  // Both tweens move the same object in opposite directions, and x above 0 shows that the later
  // one decides. Its callback throws, which must not keep it from moving.
  MoveTo(thing, {-5, 0, 0}, 10);
  MoveTo(thing, {5, 0, 0}, 0.5f).EachStep([] { throw std::runtime_error("broken step"); });
  StepSeconds(0.4f);
  EXPECT_GT(X(), 0);
}

TEST_P(TweenTest, CallbacksMayChangeOrDestroyTheirTween) {
  Tween move;
  Ref<SceneObject> target;
  std::string memory(100, '.');  // a callback that is freed while it runs would lose this
  // Each way changes, releases or destroys the tween whose callback is running. The last one
  // replaces the callbacks themselves, including the running one.
  std::vector<std::function<void()>> ways = {
      [&] { move.Kill(); },
      [&] { move.Complete(); },
      [&] { move.Aim(vec3(2, 0, 0), 0.1f); },
      [&] { move = Tween(); },
      [&] { target->DestroyNow(); },
      [&, memory] { move.WhenBegun([memory] {}).EachStep([memory] {}).Then([memory] {}).Then([memory] {}); },
  };
  for (auto& way : ways)
    for (auto moment : {&Tween::WhenBegun, &Tween::EachStep}) {
      target = world.NewObject("Target");
      int calls = 0;
      move = MoveTo(target, {1, 0, 0}, 0.1f);
      // The copy of memory belongs to the callback and is checked after the way has run, when a
      // freed callback would have lost it. Only the first call uses the way, as repeating it could
      // aim the tween again forever.
      auto once = [&, way, memory] {
        if (calls++ == 0) way();
        EXPECT_EQ(memory, std::string(100, '.'));
      };
      (move.*moment)(once);
      move.Then(once);
      // Leaves room for the 0.1 seconds of the tween and the further 0.1 that Aim adds.
      StepSeconds(0.5f);
      EXPECT_GT(calls, 0);
      EXPECT_FALSE(move.IsPlaying());
    }
}

TEST_P(TweenTest, UsesClockOfItsObject) {
  SceneObject& window = world.NewObject("Window");
  SceneObject& button = world.NewObject("Button", &window);
  // The button has no pace of its own set here and must follow its window. With the game's clock
  // stopped, only the button and the tween marked as real time may advance.
  window.pace = Pace::REAL;
  world.clock.timeScale = 0;
  MoveTo(button, {1, 0, 0}, 0.5f);
  MoveTo(thing, {1, 0, 0}, 0.5f);
  float scale = 0;
  Animate(thing, 0, 2, 0.5f, [&](int value) { scale = static_cast<float>(value); }).InRealTime();
  Step();
  StepSeconds(0.6f);
  EXPECT_EQ(button.Place().Position().x, 1);
  EXPECT_EQ(X(), 0);
  EXPECT_EQ(scale, 2);
}

TEST_P(TweenTest, FollowsPathsAtConstantSpeed) {
  MoveAlong(thing, {{1, 0, 0}, {10, 0, 0}}, 1, PathKind::STRAIGHT).Ease(LINEAR);
  Step();
  StepSeconds(0.5f);
  // Half the time means half of the 10 units, so x is 5. Giving each section the same time would
  // put it at 1, the point between the two.
  EXPECT_NEAR(X(), 5, 10 * frameTime + 0.01f);
  StepSeconds(0.6f);
  MoveAlong(thing, {{15, 5, 0}, {20, 0, 0}}, 1, PathKind::SMOOTH, 20).Ease(LINEAR);
  Step();
  StepSeconds(0.5f);
  // The path from (10, 0) over (15, 5) to (20, 0) is symmetric, so the middle point is reached at
  // half time.
  EXPECT_NEAR(thing.Place().Position().y, 5, 0.5f);
  StepSeconds(0.6f);
  EXPECT_EQ(thing.Place().Position(), vec3(20, 0, 0));
}

TEST_P(TweenTest, ShakeAndPunchRestoreOriginalState) {
  thing.Place().SetLocalPosition({1, 2, 3});
  Shake(thing, 0.5f, 0.4f);
  PunchScale(thing, vec3(0.3f), 0.4f);
  Step();
  // Both effects last 0.4 seconds and must still be visible now; the next 0.4 take them past their
  // end.
  StepSeconds(0.15f);
  EXPECT_NE(thing.Place().LocalPosition(), vec3(1, 2, 3));
  EXPECT_NE(thing.Place().LocalScale(), vec3(1));
  StepSeconds(0.4f);
  EXPECT_EQ(thing.Place().LocalPosition(), vec3(1, 2, 3));
  EXPECT_EQ(thing.Place().LocalScale(), vec3(1));
}

TEST_P(TweenTest, OverlappingShakesRestoreOriginalState) {
  thing.Place().SetLocalPosition({1, 2, 3});
  thing.Place().SetLocalScale(vec3(2));
  // The effects start 0.12 seconds apart and overlap; the second ends at 0.32, before the first at
  // 0.4. An effect that took the displaced state for the original would leave the object shifted
  // or scaled.
  for (float seconds : {0.4f, 0.2f, 0.6f, 0.6f}) {
    PunchScale(thing, vec3(0.3f), seconds, 1);
    Shake(thing, 0.5f, seconds);
    StepSeconds(0.12f);
  }
  EXPECT_GT(thing.Place().LocalScale().x, 2);
  // The last effects start at 0.36 seconds and end at 0.96, so by about 1.18 all have finished.
  StepSeconds(0.7f);
  EXPECT_EQ(thing.Place().LocalPosition(), vec3(1, 2, 3));
  EXPECT_EQ(thing.Place().LocalScale(), vec3(2));
}

}  // namespace
}  // namespace qv
