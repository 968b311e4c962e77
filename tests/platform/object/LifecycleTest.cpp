/*
 * Checks when hooks run from creation to quitting, and how they cope with changes made from within
 * other hooks. The tests set reactions with When, act on the world, and compare the trace, which
 * each reading empties. The hooks of a tree run in stages, with one stage done for the whole tree
 * before the next begins. Further tests cover searches, routines, subscriptions and walks over
 * children that are being removed.
 */
#include "platform/Probe.h"

using namespace qv;

using LifecycleTest = ProbeTest;

TEST_F(LifecycleTest, CreatesWholeTreeBeforeEnablingIt) {
  SceneObject model("Cage");
  model.Add<Probe>();
  world.NewObject("Lock", &model).Add<Probe>();
  Step();
  EXPECT_EQ(Trace(), "") << "hooks of templates must not run";

  // The creation hooks run inside Instantiate and still see the old name. The start hooks come
  // with the next step and see the new one.
  world.Instantiate(model).name = "Copy";
  EXPECT_EQ(Trace(), "Cage(Clone) created, Lock created, Cage(Clone) enabled, Lock enabled");
  Step();
  EXPECT_EQ(
      Trace(),
      "Copy started, Lock started, Copy physics, Lock physics, Copy frame, Lock frame, Copy late, Lock late");
}

TEST_F(LifecycleTest, InactiveObjectsAreCreatedOnFirstActivation) {
  SceneObject& cage = world.NewObject("Cage");
  // Switched off before the probes are added, so even their creation hooks must wait for the first
  // activation. The lock waits as well, since its parent is inactive.
  cage.SetActive(false);
  cage.Add<Probe>();
  Make("Lock", &cage);
  Step();
  EXPECT_EQ(Trace(), "");
  cage.SetActive(true);
  EXPECT_EQ(Trace(), "Cage created, Lock created, Cage enabled, Lock enabled");
  cage.SetActive(false);
  cage.SetActive(true);
  EXPECT_EQ(Trace(), "Cage disabled, Lock disabled, Cage enabled, Lock enabled");
  // This step runs WhenStarted. The switching after it must not bring that hook back.
  Step();
  cage.SetActive(false);
  cage.SetActive(true);
  Trace();
  Step();
  EXPECT_EQ(Trace(), "Cage physics, Lock physics, Cage frame, Lock frame, Cage late, Lock late")
      << "WhenStarted must run only once";
}

TEST_F(LifecycleTest, CreationHooksMayDisableOrDestroyObjects) {
  SceneObject model("Cage");
  model.Add<Probe>();
  world.NewObject("Lock", &model).Add<Probe>();

  // Switching the object off in the first creation hook stops the stage before the lock's turn.
  When("Cage(Clone) created", [](Probe& cage) { cage.Object().SetActive(false); });
  SceneObject& asleep = world.Instantiate(model);
  Step();
  EXPECT_EQ(Trace(), "Cage(Clone) created");
  asleep.SetActive(true);
  // Activation makes up for the lock's missed creation, but doesn't repeat that of the cage.
  EXPECT_EQ(Trace(), "Lock created, Cage(Clone) enabled, Lock enabled");
  asleep.DestroyNow();
  Trace();

  // Both changes happen before the tree is enabled, so they must not cause extra hooks: the cage
  // is enabled once, after the lock is created.
  When("Cage(Clone) created", [](Probe& cage) {
    cage.SetEnabled(false);
    cage.SetEnabled(true);
  });
  world.Instantiate(model).DestroyNow();
  EXPECT_EQ(Trace(),
            "Cage(Clone) created, Lock created, Cage(Clone) enabled, Lock enabled, "
            "Cage(Clone) disabled, Lock disabled, Cage(Clone) destroyed, Lock destroyed");

  // The lock is destroyed before its own creation hook has run, so it gets no hooks at all, not
  // even the last ones.
  When("Cage(Clone) created", [](Probe& cage) { cage.Object().Child("Lock")->DestroyNow(); });
  world.Instantiate(model).DestroyNow();
  EXPECT_EQ(Trace(), "Cage(Clone) created, Cage(Clone) enabled, Cage(Clone) disabled, Cage(Clone) destroyed");
}

TEST_F(LifecycleTest, ComponentsMayDisableThemselvesWhenEnabled) {
  When("Cage enabled", [](Probe& cage) { cage.SetEnabled(false); });
  Probe& cage = Make("Cage");
  Step();
  EXPECT_EQ(Trace(), "Cage created, Cage enabled, Cage disabled");
  // Without this, the reaction would switch the cage off again below.
  Probe::reactions.clear();
  cage.SetEnabled(true);
  Step();
  EXPECT_EQ(Trace(), "Cage enabled, Cage started, Cage physics, Cage frame, Cage late");
}

TEST_F(LifecycleTest, NewObjectsStartBeforeLateCalls) {
  Make("Spawner");
  Step();
  Trace();
  // The tile appears during the frame calls, and the effect even later, while the tile starts.
  // Both must start in this frame and get the late call, but no frame call.
  When("Spawner frame", [this](Probe&) { Make("Tile"); });
  When("Tile started", [this](Probe&) { Make("Effect"); });
  Step();
  EXPECT_EQ(Trace(),
            "Spawner physics, Spawner frame, Tile created, Tile enabled, Tile started, Effect created, "
            "Effect enabled, "
            "Effect started, Spawner late, Tile late, Effect late");
}

TEST_F(LifecycleTest, DisabledComponentsOnlyLoseFrameCalls) {
  Event<> onHit;
  Probe& cage = Make("Cage");
  onHit.Subscribe(&cage, [&] { cage.Note("hit"); });
  struct Ticking {
    static Routine Tick(Probe* cage) {
      for (;;) {
        co_await NextFrame();
        cage->Note("tick");
      }
    }
  };
  cage.Start(Ticking::Tick(&cage));
  Step();
  Trace();
  // Disabling the component stops its frame calls only: the routine still ticks and the event
  // still arrives.
  cage.SetEnabled(false);
  Step();
  onHit();
  EXPECT_EQ(Trace(), "Cage disabled, Cage tick, Cage hit");
  cage.Object().SetActive(false);
  Step();
  onHit();
  EXPECT_EQ(Trace(), "Cage hit") << "deactivation must end routines, but not subscriptions";
  // Started while the object is inactive, the routine is dropped. The later activation doesn't
  // bring it back.
  cage.Start(Ticking::Tick(&cage));
  cage.Object().SetActive(true);
  Step();
  EXPECT_EQ(Trace(), "") << "routines must not start on inactive objects";
}

TEST_F(LifecycleTest, ErrorInOneHookDoesNotStopOthers) {
  for (const char* hook :
       {"created", "enabled", "started", "physics", "frame", "late", "disabled", "destroyed"}) {
    std::string error = std::string("broken in ") + hook;
    ExpectError(error);
    // The error is captured by value, since the reaction runs long after this round of the loop
    // has ended.
    When(std::string("Broken(Clone) ") + hook, [error](Probe&) { throw std::runtime_error(error); });
  }
  SceneObject both("Broken");
  both.Add<Probe>();
  // The sound comes after the broken object in each stage, so its hooks show that the stage goes
  // on after an error.
  world.NewObject("Sound", &both).Add<Probe>();
  SceneObject& copy = world.Instantiate(both);
  Step();
  copy.Destroy();
  Step();
  std::string trace = Trace();
  for (const char* hook :
       {"created", "enabled", "started", "physics", "frame", "late", "disabled", "destroyed"})
    EXPECT_THAT(trace, testing::HasSubstr(std::string("Sound ") + hook));
}

TEST_F(LifecycleTest, SearchesGoDepthFirstAndSkipInactiveObjects) {
  // Differs from Probe only by its type, to tell searches for a derived class from those for its
  // base.
  struct Special : Probe {};
  SceneObject& board = world.NewObject("Board");
  SceneObject& row = world.NewObject("Row", &board);
  Probe& deep = world.NewObject("Deep", &row).Add<Special>();
  Probe& next = Make("Next", &board);
  Probe& asleep = Make("Asleep", &board);
  asleep.Object().SetActive(false);
  SceneObject model("Template");
  model.Add<Special>();

  // Deep comes before Next although it is further down, because the whole row is searched first.
  EXPECT_EQ(board.FindAllInTree<Probe>(), (std::vector<Probe*>{&deep, &next}));
  EXPECT_EQ(board.FindAllInTree<Probe>(Search::ALL), (std::vector<Probe*>{&deep, &next, &asleep}));
  EXPECT_EQ(world.FindAll<Special>().size(), 1u) << "base classes and templates must not be found";
  EXPECT_EQ(deep.Object().FindInParents<Probe>(), &deep);
  EXPECT_EQ(world.FindNamed("Asleep"), nullptr);
  EXPECT_EQ(board.Child("Row/Deep"), &deep.Object());

  row.Destroy();
  EXPECT_EQ(board.FindInTree<Probe>(), &next) << "objects marked for destruction must not be found";
  EXPECT_EQ(row.FindInTree<Probe>(), &deep) << "searches that start at the marked object must still work";
  EXPECT_EQ(world.Find<Special>(), nullptr);
  // The marked row no longer counts as a child, so Next moves up to index 0.
  EXPECT_EQ(board.ChildAt(0), &next.Object());
}

TEST_F(LifecycleTest, ChildrenMayBeRemovedDuringIteration) {
  SceneObject& board = world.NewObject("Board");
  for (void (*remove)(SceneObject&) :
       {+[](SceneObject& tile) { tile.DestroyNow(); }, +[](SceneObject& tile) { tile.Destroy(); },
        +[](SceneObject& tile) { tile.SetParent(nullptr); }}) {
    for (int i = 0; i < 5; ++i) world.NewObject("Tile", &board);
    int walked = 0;
    // Each way of removal takes the current tile out of the list that is being walked. The walk
    // must still reach all five tiles.
    for (SceneObject* tile : board.Children()) remove(*tile), ++walked;
    EXPECT_EQ(walked, 5);
    EXPECT_EQ(board.ChildCount(), 0);
  }
}

TEST_F(LifecycleTest, QuittingHookRunsBeforeDestruction) {
  struct Saver : Probe {
    void WhenPaused(bool paused) override { Note(paused ? "paused" : "back"); }
    void WhenQuitting() override { Note("quits"); }
  };
  world.NewObject("Game").Add<Saver>();
  // Drops the hooks of creation, so that the comparison begins with the pause.
  Trace();
  world.Pause(true);
  world.Pause(false);
  // Ends the old world, which must announce quitting while the component is still enabled.
  Restart();
  EXPECT_EQ(Trace(), "Game paused, Game back, Game quits, Game disabled, Game destroyed");
}
