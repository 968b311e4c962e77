/*
 * Specifies how routines, which are coroutines started on a component, wait, continue, fail and
 * stop. Most tests start routines on a quiet probe called Tile, step the world and compare the
 * notes in the trace, which gives both the frame and the order of each continuation. Every wait
 * yields true if the awaited thing came and false if it never will. The tests rely on routines
 * being continued by the world's step, except those that await an event, which go on during its
 * raise.
 */
#include "platform/Probe.h"

using namespace qv;

namespace {

// Records its destruction. Every local variable of a routine must be destroyed.
struct Guard {
  // Must still be readable when the guard goes, even if the host has been destroyed. This holds
  // because destroyed objects keep their memory until their scene is unloaded.
  Probe* host;
  const char* what;
  ~Guard() { host->Note(what); }
};

class RoutineTest : public ProbeTest {
 protected:
  // Silent may be used before its declaration, since initializers of members are compiled once the
  // class is complete.
  Probe* tile = &world.NewObject("Tile").Add<Silent>();

  // A probe that only records two hooks: when it is disabled, and when it is destroyed.
  struct Silent : Probe {
    void WhenCreated() override {}
    void WhenEnabled() override {}
    void WhenStarted() override {}
    void EachPhysicsStep() override {}
    void EachFrame() override {}
    void EachLateFrame() override {}
  };

  Probe* Another(const char* name) { return &world.NewObject(name).Add<Silent>(); }
};

Routine Wait(float seconds) { co_await Seconds(seconds); }

Routine Fail() {
  // Makes the exception occur in a later step and not inside Start.
  co_await NextFrame();
  throw std::runtime_error("broken routine");
}

// Awaits anything and records the result.
template <class Thing>
Routine Await(Probe* host, std::string name, Thing thing) {
  // Name and thing are copies within the routine, so temporaries can be passed. Events and
  // completions are passed as pointers and can therefore disappear during the wait.
  bool came = co_await thing;
  host->Note(name + (came ? " came" : " never came"));
}

}  // namespace

TEST_F(RoutineTest, FirstSegmentRunsInsideStart) {
  struct Steps {
    static Routine Child(Probe* tile) {
      tile->Note("child");
      co_await NextFrame();
      tile->Note("child again");
    }
    static Routine Run(Probe* tile) {
      tile->Note("one");
      co_await Child(tile);
      tile->Note("two");
      co_await Frames(0);
      tile->Note("three");
      co_await Frames(2);
      tile->Note("four");
    }
  };
  // Calling the function merely creates the routine. This one is never started and is discarded
  // with its body untouched.
  Routine unused = Steps::Run(tile);
  EXPECT_EQ(Trace(), "") << "a routine must not run before it is started";
  RoutineRef running = tile->Start(Steps::Run(tile));
  // Start runs the routine up to its first real wait, which here lies inside the child.
  EXPECT_EQ(Trace(), "Tile one, Tile child");
  Step();
  // The end of the child continues its parent in the same step, and Frames(0) does not interrupt
  // it either. Frames(2) then leaves the second step empty and ends in the third.
  EXPECT_EQ(Trace(), "Tile child again, Tile two, Tile three")
      << "a wait that is already over must not take a frame";
  Step();
  EXPECT_EQ(Trace(), "");
  EXPECT_TRUE(running.IsRunning());
  Step();
  EXPECT_EQ(Trace(), "Tile four");
  EXPECT_FALSE(running.IsRunning());
}

TEST_F(RoutineTest, WaitsForGameTimeRealTimeAndFrames) {
  tile->Start(Await(tile, "nothing", Seconds(0)));
  tile->Start(Await(tile, "game time", Seconds(3 * frameTime)));
  tile->Start(Await(tile, "real time", RealSeconds(3 * frameTime)));
  tile->Start(Await(tile, "end", EndOfFrame()));
  // Even a wait of zero seconds does not end inside Start but in the next step.
  EXPECT_EQ(Trace(), "");
  world.clock.timeScale = 0;
  Step();
  EXPECT_EQ(Trace(), "Tile nothing came, Tile end came")
      << "frame waits must end even if the game time is stopped";
  Step(2);
  // Real time went on during the three steps in which the game time stood still.
  EXPECT_EQ(Trace(), "Tile real time came");
  world.clock.timeScale = 1;
  Step(2);
  EXPECT_EQ(Trace(), "");
  Step();
  // The three frames of game time are counted from here, because none passed while the scale was
  // 0.
  EXPECT_EQ(Trace(), "Tile game time came");
}

// Mixes kinds of waits that all end in the same step. They continue in the order in which the
// waits began, whatever their kind. A routine that awaits another one follows directly after it,
// so "end of c" overtakes "d" although it was started last.
TEST_F(RoutineTest, ContinueInOrderOfWaiting) {
  tile->Start(Await(tile, "a", Seconds(2 * frameTime)));
  Step();
  tile->Start(Await(tile, "b", NextFrame()));
  RoutineRef last = tile->Start(Await(tile, "c", RealSeconds(frameTime)));
  RoutineRef child = tile->Start(Wait(frameTime));
  tile->Start(Await(tile, "end of child", child));
  tile->Start(Await(tile, "d", NextFrame()));
  tile->Start(Await(tile, "end of c", last));
  Step();
  EXPECT_EQ(Trace(),
            "Tile a came, Tile b came, Tile c came, Tile end of c came, Tile end of child came, Tile d came");
}

TEST_F(RoutineTest, RepeatedEndOfFrameWaitsForNextFrame) {
  struct Twice {
    static Routine Run(Probe* tile) {
      for (;;) {
        // After continuing at the end of a frame, the same wait must last until the next end.
        // Otherwise this loop would never leave the frame.
        co_await EndOfFrame();
        tile->Note("end");
      }
    }
  };
  tile->Start(Twice::Run(tile));
  Step(3);
  EXPECT_EQ(Trace(), "Tile end, Tile end, Tile end");
}

TEST_F(RoutineTest, FailedAndStoppedWaitsReturnFalse) {
  ExpectError("broken routine");
  Probe* cage = Another("Cage");
  RoutineRef stopped = cage->Start(Wait(100));
  RoutineRef ended = cage->Start(Wait(100));
  RoutineRef failing = tile->Start(Fail());
  auto event = std::make_unique<Event<>>();
  auto download = std::make_unique<Completion>();
  tile->Start(Await(tile, "stopped", stopped));
  tile->Start(Await(tile, "ended", ended));
  tile->Start(Await(tile, "failing", failing));
  tile->Start(Await(tile, "event", event.get()));
  tile->Start(Await(tile, "download", download.get()));
  struct Parent {
    static Routine Run(Probe* tile) {
      // The exception does not reach the parent. It is logged, and the parent receives false like
      // any other waiting routine.
      bool came = co_await Fail();
      tile->Note(came ? "?" : "child failed");
    }
  };
  tile->Start(Parent::Run(tile));
  stopped.Stop();
  // Destroys the event while a routine awaits it.
  event.reset();
  download->Finish(false);
  // Three waits are decided by now, but their routines continue only in the next step, not inside
  // Stop, reset or Finish.
  EXPECT_EQ(Trace(), "") << "waiting routines must not continue immediately";
  cage->Object().DestroyNow();
  // Drops the hooks of the destroyed cage.
  Trace();
  Step(2);
  // The order is that in which the waits were decided: three above, then the cage's routine with
  // its destruction, and the two exceptions during the step.
  EXPECT_EQ(
      Trace(),
      "Tile stopped never came, Tile event never came, Tile download never came, Tile ended never came, "
      "Tile failing never came, Tile child failed");
  // Waits for things that ended earlier, or were never set, must return false as well instead of
  // lasting forever.
  tile->Start(Await(tile, "too late", stopped));
  tile->Start(Await(tile, "unset", RoutineRef()));
  tile->Start(Await(tile, "failed download", download.get()));
  Step();
  EXPECT_EQ(Trace(), "Tile too late never came, Tile unset never came, Tile failed download never came");
}

TEST_F(RoutineTest, CanBeStoppedDuringItsOwnStep) {
  // Ends a routine from inside in every possible way, directly and within a child routine.
  struct Steps {
    static Routine Run(Probe* host, std::function<void()> end) {
      Guard guard{host, "local gone"};
      co_await NextFrame();
      end();
      host->Note("finishes its step");
      co_await NextFrame();
      host->Note("?");
    }
    static Routine Above(Probe* host, std::function<void()> end) {
      Guard guard{host, "outer local gone"};
      co_await Run(host, end);
      host->Note("?");
    }
  };
  // Both variables are captured by reference, because the list of ways is built once while they
  // are set anew for each run.
  RoutineRef self;
  Ref<Probe> host;
  std::vector<std::pair<const char*, std::function<void()>>> ways = {
      {"handle", [&] { self.Stop(); }},
      {"all of the host's", [&] { host->StopRoutines(); }},
      {"deactivated", [&] { host->Object().SetActive(false); }},
      {"destroyed", [&] { host->Object().DestroyNow(); }},
      {"component destroyed", [&] { host->DestroyNow(); }},
      {"through another routine",
       [&] {
         struct Other {
           static Routine Stop(RoutineRef victim) {
             victim.Stop();
             co_return;
           }
         };
         tile->Start(Other::Stop(self));
       }},
  };
  for (bool inChild : {false, true})
    for (auto& [way, end] : ways) {
      SCOPED_TRACE(way);
      host = Another("Cage");
      self = host->Start(inChild ? Steps::Above(host.Get(), end) : Steps::Run(host.Get(), end));
      tile->Start(Await(tile, "its end", self));
      Trace();
      Step(3);
      std::string trace = Trace();
      // A stopped routine still finishes its current step and is destroyed at its next wait, with
      // the locals of the child before those of the parent. Only a part of the trace is compared,
      // since some ways add hooks of the cage.
      EXPECT_THAT(trace, testing::HasSubstr(std::string("Cage finishes its step, Cage local gone") +
                                            (inChild ? ", Cage outer local gone" : "") +
                                            ", Tile its end never came"));
      // Question marks stand after waits that must never return.
      EXPECT_THAT(trace, testing::Not(testing::HasSubstr("?")));
      EXPECT_FALSE(self.IsRunning());
    }
}

TEST_F(RoutineTest, RoutinesStartedAfterStoppingAllSurvive) {
  struct Steps {
    static Routine Run(Probe* tile) {
      co_await NextFrame();
      // Stops the calling routine as well. It continues to its end, and what it starts on the next
      // line must not be caught by the earlier stop.
      tile->StopRoutines();
      tile->Start(Await(tile, "the new one", NextFrame()));
    }
  };
  tile->Start(Steps::Run(tile));
  Step(2);
  EXPECT_EQ(Trace(), "Tile the new one came");
}

TEST_F(RoutineTest, LongChainsDoNotOverflowStack) {
  // Long enough that a nested call for each link would be likely to exhaust the stack.
  static constexpr int LENGTH = 20000;
  struct Chain {
    // Each routine waits for the one started before it, so the end of the first sets off the whole
    // row.
    static Routine Follow(RoutineRef previous, int* passed) {
      co_await previous;
      ++*passed;
    }
    // Here the chain consists of parents and children. Depths from LENGTH down to 0 make LENGTH +
    // 1 routines, which is the count expected below.
    static Routine Nest(int depth, int* passed) {
      if (depth > 0)
        co_await Nest(depth - 1, passed);
      else
        co_await NextFrame();
      ++*passed;
    }
    static Routine Loop(int* passed) {
      for (int i = 0; i < LENGTH; ++i) co_await Nothing(passed);
    }
    // Ends without ever waiting, so the loop that awaits it never pauses and is complete when
    // Start returns. This is why no step comes before that check.
    static Routine Nothing(int* passed) {
      ++*passed;
      co_return;
    }
  };
  int passed = 0;
  RoutineRef last = tile->Start(Wait(0));
  for (int i = 0; i < LENGTH; ++i) last = tile->Start(Chain::Follow(last, &passed));
  Step();
  EXPECT_EQ(passed, LENGTH) << "the whole chain must finish in one frame";
  passed = 0;
  tile->Start(Chain::Nest(LENGTH, &passed));
  Step();
  EXPECT_EQ(passed, LENGTH + 1);
  passed = 0;
  tile->Start(Chain::Loop(&passed));
  EXPECT_EQ(passed, LENGTH);

  // The last part covers the ending of long chains: one is stopped at its first link, and the
  // others together with all routines of the tile.
  RoutineRef first = last = tile->Start(Wait(100));
  for (int i = 0; i < LENGTH; ++i) last = tile->Start(Chain::Follow(last, &passed));
  tile->Start(Chain::Nest(LENGTH, &passed));
  first.Stop();
  tile->StopRoutines();
  EXPECT_FALSE(last.IsRunning());
}

TEST_F(RoutineTest, AwaitedEventContinuesAfterItsListeners) {
  Event<int> onHit;
  // The wait begins before the listener subscribes, yet the listener is called first. The second
  // raise finds no one waiting.
  tile->Start(Await(tile, "hit", &onHit));
  onHit.Subscribe(tile, [this](int) { tile->Note("listener"); });
  onHit(1);
  onHit(2);
  EXPECT_EQ(Trace(), "Tile listener, Tile hit came, Tile listener");

  Owner starter;
  onHit.Subscribe(&starter, [&](int) {
    // Ends the listener's own subscription during the raise, so that the fourth hit does not begin
    // yet another wait.
    starter.EndAllOwned();
    tile->Start(Await(tile, "next hit", &onHit));
  });
  onHit(3);
  EXPECT_EQ(Trace(), "Tile listener") << "a wait that begins in a listener must last until the next raise";
  onHit(4);
  EXPECT_EQ(Trace(), "Tile listener, Tile next hit came");
}

TEST_F(RoutineTest, AwaitingEventOfDestroyedComponentFails) {
  struct Cage : Silent {
    Event<> onOpened;
    Completion sound;
  };
  Cage& cage = world.NewObject("Cage").Add<Cage>();
  Cage& other = world.NewObject("Other").Add<Cage>();
  for (Cage* one : {&cage, &other}) {
    tile->Start(Await(tile, one->Object().name + " opened", &one->onOpened));
    tile->Start(Await(tile, one->Object().name + " sound", &one->sound));
  }
  // Destroy takes effect later than DestroyNow, so the steps below are needed before the waits can
  // fail.
  cage.Object().Destroy();
  Step(2);
  std::string trace = Trace();
  EXPECT_THAT(trace, testing::HasSubstr("Cage opened never came"));
  EXPECT_THAT(trace, testing::HasSubstr("Cage sound never came"));
  // The component that still exists must not be affected, and its event can still end the wait.
  EXPECT_THAT(trace, testing::Not(testing::HasSubstr("Other")));
  other.onOpened();
  EXPECT_EQ(Trace(), "Tile Other opened came");
}

TEST_F(RoutineTest, UntilChecksOncePerFrame) {
  int asked = 0;
  // The counter is captured by reference, so it also counts the calls made through copies of this
  // function.
  auto third = [&] { return ++asked == 3; };
  tile->Start(Await(tile, "condition", tile->Start(Until(third))));
  // The condition is asked once inside Start, then once in each of the next two steps. The third
  // answer is true, and the remaining steps do not ask again.
  EXPECT_EQ(asked, 1);
  Step(5);
  EXPECT_EQ(asked, 3);
  EXPECT_EQ(Trace(), "Tile condition came");
}
