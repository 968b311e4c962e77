/*
 * Checks how a world loads, replaces, adds and unloads scenes, mostly by comparing a text trace.
 * Probes write their hooks into the trace, and the fixture's subscriptions add the scene events to
 * the same text, so one string proves the order of both. Reactions set with When run inside a
 * probe's hook and make requests at awkward moments. Reading the trace also empties it, so each
 * comparison covers just what happened since the last reading.
 */
#include "platform/Probe.h"

using namespace qv;

namespace {

// The fixture of tests for scenes. All scenes except "Nowhere" can be loaded, and each contains a probe with
// the scene's name.
class SceneTest : public ProbeTest {
 protected:
  SceneTest() {
    world.buildScene = [](Scene& scene) {
      // The probe is adopted even for "Nowhere", so a failed load has content that must be thrown
      // away without running its hooks.
      auto root = std::make_unique<SceneObject>(scene.name);
      root->Add<Probe>();
      scene.Adopt(std::move(root));
      return scene.name != "Nowhere";
    };
    auto note = [](const std::string& what) { Probe::trace += (Probe::trace.empty() ? "" : ", ") + what; };
    // The helper is captured by copy, because it is a local variable of the constructor and the
    // listeners run long after that has returned.
    world.onSceneLoaded.Subscribe(&listener, [=](Scene& scene, LoadMode mode) {
      note(scene.name + (mode == LoadMode::SINGLE ? " loaded" : " added"));
    });
    world.onSceneUnloaded.Subscribe(&listener, [=](const std::string& name) { note(name + " unloaded"); });
    world.onActiveSceneChanged.Subscribe(&listener, [=](Scene& scene) { note(scene.name + " active"); });
  }

  // Loads a scene, lets one frame pass and discards the trace of both, so that a test starts with
  // an empty trace.
  void Load(const std::string& name, LoadMode mode = LoadMode::SINGLE) {
    world.LoadScene(name, mode);
    Step();
    Trace();
  }

  Owner listener;
};

}  // namespace

TEST_F(SceneTest, SingleLoadReplacesAllScenes) {
  Load("Hub");
  Load("Panel", LoadMode::ADDITIVE);
  Ref<Probe> hub = world.FindScene("Hub")->Roots().begin().operator*()->Find<Probe>();
  // The request comes in the middle of a frame. Both old scenes still finish that frame, and the
  // change happens at the start of the next step.
  When("Hub frame", [this](Probe& hub) {
    world.LoadScene("Map");
    hub.Note("still there");
  });
  When("Map created", [this](Probe&) {
    EXPECT_EQ(world.ActiveScene().name, "Map");
    EXPECT_EQ(world.clock.TimeSinceSceneLoad(), 0);
  });
  Step();
  EXPECT_EQ(Trace(),
            "Hub physics, Panel physics, Hub frame, Hub still there, Panel frame, Hub late, Panel late");
  hub->Object().DestroyNow();
  EXPECT_TRUE(hub.GetEvenIfDestroyed())
      << "destroyed objects must stay readable until their scene is unloaded";
  // Drops the hooks of the destroyed Hub probe. That is why the next trace reports Hub as unloaded
  // but not its probe as destroyed.
  Trace();
  Step();
  EXPECT_EQ(
      Trace(),
      "Panel disabled, Panel destroyed, Panel unloaded, Hub unloaded, Map active, Map created, Map enabled, "
      "Map loaded, Map started, Map physics, Map frame, Map late");
  EXPECT_FALSE(hub.GetEvenIfDestroyed());
}

TEST_F(SceneTest, AdditiveLoadKeepsOtherScenes) {
  Load("Hub");
  world.LoadScene("Panel", LoadMode::ADDITIVE);
  Step();
  EXPECT_EQ(
      Trace(),
      "Panel created, Panel enabled, Panel added, Panel started, Hub physics, Panel physics, Hub frame, "
      "Panel frame, Hub late, Panel late");
  EXPECT_EQ(world.ActiveScene().name, "Hub");
  // Unloading works at once, without a step in between, as the trace on the next line shows.
  EXPECT_TRUE(world.UnloadScene("Panel"));
  EXPECT_EQ(Trace(), "Panel disabled, Panel destroyed, Panel unloaded");
  EXPECT_FALSE(world.UnloadScene("Panel"));
  EXPECT_FALSE(world.UnloadScene("Hub")) << "the last scene must not be unloaded";
}

TEST_F(SceneTest, PreparedSceneWaitsForPermissionToActivate) {
  Load("Hub");
  auto load = world.PrepareScene("Map");
  Step(3);
  // Loading stops at 0.9 until mayActivate is set, however many frames pass.
  EXPECT_FLOAT_EQ(load->progress, 0.9f);
  EXPECT_EQ(world.ActiveScene().name, "Hub");
  struct Waiting {
    // The pointer is a parameter by value, so the routine's own copy keeps the load alive while it
    // waits.
    static Routine Wait(std::shared_ptr<SceneLoad> load, bool* answer) { *answer = co_await *load; }
  };
  bool came = false;
  Probe& keeper = Make("Keeper");
  // Without this the keeper would be destroyed together with Hub, and its routine could not report
  // the result.
  world.KeepAcrossScenes(keeper.Object());
  keeper.Start(Waiting::Wait(load, &came));
  load->mayActivate = true;
  Step();
  EXPECT_EQ(load->progress, 1);
  EXPECT_TRUE(came);
  EXPECT_EQ(world.ActiveScene().name, "Map");
}

TEST_F(SceneTest, MissingSceneKeepsOldOne) {
  Load("Hub");
  ExpectError("\"Nowhere\"");
  auto load = world.LoadScene("Nowhere");
  Step();
  EXPECT_EQ(Trace(), "Hub physics, Hub frame, Hub late");
  EXPECT_TRUE(load->done.IsOver());
  EXPECT_FALSE(load->done.Succeeded());
}

TEST_F(SceneTest, KeptObjectsSurviveSceneChange) {
  Load("Hub");
  Ref<Probe> music = Make("Music", &world.FindNamed("Hub")->Root());
  world.KeepAcrossScenes(music->Object());
  Load("Map");
  EXPECT_TRUE(music);
  // Map's probe must be found before the kept Music probe, although Music is older.
  EXPECT_EQ(world.Find<Probe>(), world.FindNamed("Map")->Find<Probe>());
  EXPECT_EQ(world.FindNamed("Music"), &music->Object());
  music->Object().DestroyNow();
  // A kept object has left its first scene, yet its memory also stays readable after its
  // destruction until the next change of scenes.
  EXPECT_TRUE(music.GetEvenIfDestroyed());
  Load("Hub");
  EXPECT_FALSE(music.GetEvenIfDestroyed());
}

TEST_F(SceneTest, ObjectsCreatedDuringUnloadDoNotSurvive) {
  Load("Hub");
  When("Hub destroyed", [this](Probe&) { Make("Smoke"); });
  // Each Smoke makes another one when it is destroyed, so the unloading has to end this chain
  // instead of following it forever.
  When("Smoke destroyed", [this](Probe&) { Make("Smoke"); });
  Load("Map");
  Step();
  EXPECT_EQ(world.FindAll<Probe>().size(), 1u);
  EXPECT_EQ(Trace(), "Map physics, Map frame, Map late");
}

TEST_F(SceneTest, ScenesCanBeRequestedDuringSceneChange) {
  Load("Hub");
  When("Hub destroyed", [this](Probe&) {
    world.LoadScene("Panel", LoadMode::ADDITIVE);
    EXPECT_FALSE(world.UnloadScene("Hub")) << "the scene is already being unloaded";
  });
  When("Map created", [this](Probe&) { world.LoadScene("Effects", LoadMode::ADDITIVE); });
  Ref<SceneObject> singleton;
  // This listener runs while Hub is already gone and Map is not active yet. An object made at that
  // moment belongs to neither scene.
  Subscription notice = world.onSceneUnloaded.Subscribe(&listener, [&](const std::string&) {
    EXPECT_FALSE(world.UnloadScene("Hub"));
    singleton = world.NewObject("Singleton");
  });
  Load("Map");
  // The later change back to Hub raises the event again, which would replace the singleton that
  // the last line checks.
  notice.End();
  // Panel and Effects were requested during the change, so they are not loaded before the next
  // step.
  EXPECT_EQ(world.LoadedScenes().size(), 2u) << "expected the new scene and the scene of the kept objects";
  Step();
  EXPECT_TRUE(world.FindNamed("Panel") && world.FindNamed("Effects") && world.FindNamed("Map"));
  Load("Hub");
  EXPECT_TRUE(singleton) << "objects created between two scenes must survive";
}

TEST_F(SceneTest, HooksMayUnloadTheirOwnScene) {
  Load("Hub");
  Load("Panel", LoadMode::ADDITIVE);
  // The probe is destroyed inside its own hook but must remain usable until the hook returns. Its
  // late hook no longer runs.
  When("Panel frame", [this](Probe& panel) {
    EXPECT_TRUE(world.UnloadScene("Panel"));
    panel.Note("works on");
  });
  Step();
  EXPECT_EQ(
      Trace(),
      "Hub physics, Panel physics, Hub frame, Panel frame, Panel disabled, Panel destroyed, Panel unloaded, "
      "Panel works on, Hub late");
  // Asks for the unloading of a scene that is just being unloaded. The steps below merely have to
  // get through this nested call.
  When("Panel destroyed", [this](Probe&) { world.UnloadScene("Panel"); });
  Load("Panel", LoadMode::ADDITIVE);
  Step(2);
}

TEST_F(SceneTest, NewSceneStartsWithWholePhysicsStep) {
  frameTime = 0.05f;
  for (const char* name : {"Hub", "Map"}) {
    const double before = world.clock.physicsTime;
    Load(name);
    // A frame of 0.05 yields 0.04 of physics time and leaves 0.01. If that rest were carried over
    // from Hub, 0.06 would be due in Map's first frame.
    EXPECT_NEAR(world.clock.physicsTime - before, 0.04, 0.001) << name;
  }
}
