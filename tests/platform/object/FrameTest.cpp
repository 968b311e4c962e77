/*
 * Checks the order of the phases in a frame, the clocks and the seeded random numbers. Markers,
 * one for each phase, and endless routines write into the same trace as the hooks of the probes,
 * so that a single string shows how they interleave.
 */
#include "platform/Probe.h"

using namespace qv;

namespace {

void Note(const std::string& what) { Probe::trace += (Probe::trace.empty() ? "" : ", ") + what; }

// A subsystem that does nothing except record that it runs.
template <Phase PHASE>
class Marker : public WorldSubsystem {
 public:
  explicit Marker(World&) {}
  Phase When() const override { return PHASE; }
  void Run() override {
    // Indexed by the value of the phase, so the names must stand in the order of the enumerators.
    static constexpr const char* NAMES[] = {"INPUT", "CONTACTS", "TWEENS", "ANIMATORS", "DRAWING"};
    Note(NAMES[static_cast<int>(PHASE)]);
  }
};

template <class Wait>
Routine Repeat(std::string name) {
  for (;;) {
    co_await Wait();
    Note(name);
  }
}

class FrameTest : public ProbeTest {};

}  // namespace

TEST_F(FrameTest, RunsPhasesInOrder) {
  // Requested in reverse, so that the expected order can't come from the order of creation.
  world.Get<Marker<Phase::DRAWING>>();
  world.Get<Marker<Phase::ANIMATORS>>();
  world.Get<Marker<Phase::TWEENS>>();
  world.Get<Marker<Phase::CONTACTS>>();
  world.Get<Marker<Phase::INPUT>>();
  Probe& tile = Make("Tile");
  tile.Start(Repeat<EndOfFrame>("end of frame"));
  tile.Start(Repeat<NextFrame>("routine"));
  tile.Start(Repeat<NextPhysicsStep>("after contacts"));
  Trace();
  // The effect is marked in the hook that creates it, yet still starts and gets its late call
  // before it ends. It starts after the first run of the animators, and they run once more after
  // that.
  When("Tile frame", [this](Probe&) { Make("Effect").Object().Destroy(); });
  Step();
  EXPECT_EQ(Trace(),
            "INPUT, Tile started, Tile physics, CONTACTS, after contacts, Tile frame, Effect created, "
            "Effect enabled, routine, TWEENS, ANIMATORS, Effect started, ANIMATORS, Tile late, Effect late, "
            "Effect disabled, Effect destroyed, DRAWING, end of frame");
  // Replaces the reaction above, so no effect appears in the second frame.
  When("Tile frame", [](Probe& tile) {
    struct Last {
      static Routine Destroy(SceneObject* object) {
        co_await EndOfFrame();
        object->Destroy();
        Note("asked");
      }
    };
    // The routine asks for destruction after drawing, when the frame's usual destructions are
    // over. The tile must still end in this frame.
    tile.Start(Last::Destroy(&tile.Object()));
  });
  Step();
  EXPECT_EQ(Trace(),
            "INPUT, Tile physics, CONTACTS, after contacts, Tile frame, routine, TWEENS, ANIMATORS, "
            "ANIMATORS, Tile late, DRAWING, end of frame, asked, Tile disabled, Tile destroyed");
}

TEST_F(FrameTest, ClocksDoNotAdvanceWithinFrame) {
  Clock& clock = world.clock;
  std::vector<double> times;
  for (const char* hook : {"Tile physics", "Tile frame", "Tile late"})
    When(hook, [&](Probe&) { times.push_back(clock.gameTime); });
  Make("Tile");
  clock.timeScale = 0.5f;
  world.Step(0.08f);
  // Half of 0.08 s is 0.04 s of game time, which makes two physics steps. With the frame and late
  // hooks, that gives four entries.
  EXPECT_EQ(times, std::vector<double>(4, times[0]))
      << "the clock must not advance between the hooks of a frame";
  EXPECT_NEAR(clock.gameTime, 0.04, 1e-6);
  EXPECT_NEAR(clock.realTime, 0.08, 1e-6);
  EXPECT_NEAR(clock.physicsTime, 0.04, 1e-6);
  clock.timeScale = 0;
  Trace();
  world.Step(0.08f);
  EXPECT_EQ(Trace(), "Tile frame, Tile late") << "no physics step is expected while the game time is stopped";
}

TEST_F(FrameTest, SameSeedGivesSameRandomNumbers) {
  std::vector<int> first, second;
  for (int i = 0; i < 20; ++i) first.push_back(world.random.Range(0, 1000));
  Restart();
  for (int i = 0; i < 20; ++i) second.push_back(world.random.Range(0, 1000));
  EXPECT_EQ(first, second);
  // A range without any width must return its bound.
  EXPECT_EQ(world.random.Range(5, 5), 5);
}

TEST(WorldTest, VisualRandomnessDependsOnSeed) {
  // With 2^30 possible values, two seeds hardly give the same one by chance.
  const auto firstLook = [](std::uint64_t seed) { return World(seed).looks.Range(0, 1 << 30); };
  EXPECT_EQ(firstLook(7), firstLook(7));
  EXPECT_NE(firstLook(7), firstLook(8));
}
