/*
 * Checks the order of hooks and the end of references, subscriptions, holds and routines when
 * objects are destroyed. Destroy only marks an object and leaves the hooks to the end of the
 * frame, while DestroyNow runs them before it returns. Most tests act on a cage with a lock as its
 * child and compare the trace that the probes write. Reading the trace also empties it, so each
 * comparison covers what happened since the last reading.
 */
#include "platform/Probe.h"
#include "platform/animate/Tweens.h"
#include "platform/base/Hold.h"

using namespace qv;

namespace {

class DestructionTest : public ProbeTest {
 protected:
  // A cage with a lock as its child. SetUp starts them and clears the trace.
  Ref<Probe> cage = Make("Cage");
  // Must be declared after the cage, since members are initialized in this order and the lock
  // needs its parent.
  Ref<Probe> lock = Make("Lock", &cage->Object());
  void SetUp() override {
    Step();
    Trace();
  }
  // The whole tree is disabled before its first component is destroyed.
  const std::string BOTH_END = "Cage disabled, Lock disabled, Cage destroyed, Lock destroyed";
};

}  // namespace

TEST_F(DestructionTest, WaitsUntilEndOfFrame) {
  When("Cage frame", [](Probe& cage) {
    cage.Object().Destroy();
    // The second call must change nothing: the trace below has the final hooks only once.
    cage.Object().Destroy();
    cage.Note("works on");
  });
  bool foundByOthers = true;
  // A marked object still gets its late call, but searches skip it already. The variable starts as
  // true so that the test also fails if this hook never runs.
  When("Cage late", [&](Probe&) { foundByOthers = world.Find<Probe>() != nullptr; });
  When("Lock destroyed", [this](Probe&) {
    EXPECT_TRUE(cage && lock) << "references must stay valid until the last hook has run";
  });
  Step();
  EXPECT_EQ(
      Trace(),
      "Cage physics, Lock physics, Cage frame, Cage works on, Lock frame, Cage late, Lock late, " + BOTH_END);
  EXPECT_FALSE(foundByOthers);
  EXPECT_FALSE(cage);
  EXPECT_FALSE(lock);
  EXPECT_THROW(cage->Note("?"), DeadReference);
  // The object itself must outlast its destruction, although normal access through the reference
  // throws.
  EXPECT_EQ(lock.GetEvenIfDestroyed()->Object().name, "Lock");
  Step();
  EXPECT_EQ(Trace(), "");
}

TEST_F(DestructionTest, DestroyNowRunsAllHooksImmediately) {
  When("Lock frame", [](Probe& lock) {
    // The lock destroys its parent, and so itself, within its own frame hook. The final hooks run
    // inside this call, and afterwards the function still uses the lock, which must therefore
    // remain in memory.
    lock.Object().Parent()->DestroyNow();
    lock.Note("works on");
  });
  Step();
  EXPECT_EQ(Trace(), "Cage physics, Lock physics, Cage frame, Lock frame, " + BOTH_END + ", Lock works on");
}

namespace {

// A component that subscribes with one of its members as the owner.
class Guest : public Component {
 public:
  int heard = 0;
  void Listen(Event<>& bell) {
    // The owner is the member, not the component, so the end of the component must reach its
    // members for the subscription to end.
    bell.Subscribe(&visit, [this] { ++heard; });
  }

 private:
  Owner visit;
};

}  // namespace

TEST_F(DestructionTest, EndsSubscriptionsOwnedByMembers) {
  Event<> bell;
  Ref<Guest> guest = world.NewObject("Guest").Add<Guest>();
  guest->Listen(bell);
  bell();
  guest->Object().DestroyNow();
  EXPECT_EQ(bell.ListenerCount(), 0);
  // Subscribing again with an owner that is already destroyed must have no effect: heard stays at
  // 1 from the first ring.
  guest.GetEvenIfDestroyed()->Listen(bell);
  bell();
  EXPECT_EQ(guest.GetEvenIfDestroyed()->heard, 1) << "destroyed objects must not be called";
}

TEST_F(DestructionTest, HooksMayDestroyMoreObjects) {
  Ref<Probe> key = Make("Key");
  Step();
  Trace();
  When("Cage disabled", [&](Probe& cage) {
    // The cage is already being destroyed here. Neither activating it nor destroying it again may
    // repeat or reorder its hooks.
    cage.Object().SetActive(true);
    cage.Object().DestroyNow();
    lock->Destroy();
    key->Object().Destroy();
  });
  // The splinter is created and marked while the frame's destructions are under way, and must
  // still end in the same frame.
  When("Key destroyed", [this](Probe&) { Make("Splinter").Object().Destroy(); });
  cage->Object().Destroy();
  Step();
  EXPECT_THAT(Trace(), testing::EndsWith(BOTH_END +
                                         ", Key disabled, Key destroyed, Splinter created, Splinter enabled, "
                                         "Splinter disabled, Splinter destroyed"));
  EXPECT_EQ(world.Find<Probe>(), nullptr);
}

TEST_F(DestructionTest, TreeCanBeDestroyedFromItsOwnHooks) {
  // The two hooks destroy each other's objects while the outer call is still at work. Each hook
  // must nevertheless run once, and the reference to the cage must still be valid when the lock's
  // hook uses it.
  When("Lock destroyed", [this](Probe&) { cage->Object().DestroyNow(); });
  When("Cage destroyed", [this](Probe&) { lock->Object().DestroyNow(); });
  cage->Object().DestroyNow();
  EXPECT_EQ(Trace(), BOTH_END);
  EXPECT_FALSE(cage);
  EXPECT_FALSE(lock);
}

TEST_F(DestructionTest, ObjectsDetachedByHooksSurvive) {
  Ref<Probe> smoke = Make("Smoke", &lock->Object());
  Step();
  Trace();
  // The smoke is disabled by now but not destroyed, so leaving the tree saves it, and it is
  // enabled again at once. For the lock, whose own last hook is running, the same step comes too
  // late.
  When("Cage destroyed", [&](Probe&) { smoke->Object().SetParent(nullptr); });
  When("Lock destroyed", [](Probe& lock) { lock.Object().SetParent(nullptr); });
  cage->Object().DestroyNow();
  EXPECT_EQ(Trace(),
            "Cage disabled, Lock disabled, Smoke disabled, Cage destroyed, Smoke enabled, Lock destroyed");
  EXPECT_FALSE(lock) << "leaving the tree in its own hook must not save an object";
  Step();
  EXPECT_EQ(Trace(), "Smoke physics, Smoke frame, Smoke late");
  smoke->Object().DestroyNow();
  EXPECT_EQ(Trace(), "Smoke disabled, Smoke destroyed");
}

TEST_F(DestructionTest, DestroyedObjectsGetNoEventsHoldsOrTweens) {
  HoldCounter input("input");
  Event<> onHit;
  int heard = 0;
  Probe& dead = *cage;
  dead.Object().DestroyNow();
  onHit.Subscribe(&dead, [&] { ++heard; });
  Hold hold(input, &dead);
  // With a duration of 0, the tween would be over within the two steps and raise heard if it
  // accepted a destroyed target.
  Tween move = MoveTo(dead, {1, 0, 0}, 0).Then([&] { ++heard; });
  onHit();
  Step(2);
  EXPECT_EQ(heard, 0);
  EXPECT_FALSE(input.IsHeld());
  EXPECT_FALSE(move.IsPlaying());
}

TEST_F(DestructionTest, ReleasesEverythingOwnedByComponents) {
  HoldCounter input("input");
  Event<> onHit;
  bool localsAreGone = false;
  // A local variable of the routine below. Its destructor shows when the routine's variables are
  // released, since 100 seconds don't pass in this test.
  struct Guard {
    bool* gone;
    ~Guard() { *gone = true; }
  };
  struct Waiting {
    static Routine Wait(bool* gone) {
      Guard guard{gone};
      co_await Seconds(100);
    }
  };
  Hold hold(input, cage.Get());
  onHit.Subscribe(cage.Get(), [] {});
  cage->Start(Waiting::Wait(&localsAreGone));
  // The lock's hook is the last of the tree, and what the cage owns must still be in place then.
  When("Lock destroyed", [&](Probe&) {
    EXPECT_TRUE(input.IsHeld() && onHit.HasListeners() && !localsAreGone)
        << "nothing must be released before the last hook has run";
  });
  EXPECT_EQ(input.Holders(), "input: Cage");
  cage->Object().Destroy();
  Step();
  EXPECT_FALSE(input.IsHeld());
  EXPECT_FALSE(hold.IsHolding());
  EXPECT_FALSE(onHit.HasListeners());
  EXPECT_TRUE(localsAreGone);
}

TEST_F(DestructionTest, ComponentsCanBeDestroyedAlone) {
  // Destroys the component only. Searches miss it at once, the reference dies at the end of the
  // frame, and the object stays.
  lock->Destroy();
  EXPECT_EQ(world.FindNamed("Lock")->Find<Probe>(), nullptr);
  EXPECT_TRUE(lock);
  Step();
  EXPECT_FALSE(lock);
  EXPECT_THAT(Trace(), testing::EndsWith("Lock disabled, Lock destroyed"));
  EXPECT_NE(world.FindNamed("Lock"), nullptr);
}

TEST_F(DestructionTest, DelayedDestructionUsesGameTimeAndOutlivesCaller) {
  Ref<SceneObject> smoke = world.NewObject("Smoke");
  When("Cage frame", [&](Probe& cage) {
    // The ten frames with stopped game time must not count, so the smoke lasts for two more frames
    // and ends in the third. The cage, which asked for it, is gone after the first step.
    smoke->DestroyAfter(3 * frameTime);
    cage.Object().Destroy();
  });
  Step();
  world.clock.timeScale = 0;
  Step(10);
  EXPECT_TRUE(smoke);
  world.clock.timeScale = 1;
  Step(2);
  EXPECT_TRUE(smoke);
  Step();
  EXPECT_FALSE(smoke);
}

TEST_F(DestructionTest, ReferencesCompareByIdentity) {
  Ref<Component> other = cage;
  Ref<Probe> nobody;
  EXPECT_EQ(other, cage);
  cage->Object().DestroyNow();
  EXPECT_EQ(other, cage) << "references to a destroyed object must stay equal";
  // Equal references need equal hashes, even across types and after destruction, or hash tables
  // would lose their entries.
  EXPECT_EQ(std::hash<Ref<Component>>()(other), std::hash<Ref<Probe>>()(cage));
  EXPECT_FALSE(cage == lock);
  EXPECT_FALSE(cage == nobody);
  EXPECT_TRUE(cage == nullptr);
  // A dead reference equals nullptr like an unset one. IsUnset tells the two apart.
  EXPECT_FALSE(cage.IsUnset());
  EXPECT_TRUE(nobody.IsUnset());
}
