/*
 * Runs particle systems and trails, built from JSON as game content is, at 20 and at 144 frames
 * per second. The same expectations must hold at both rates, so they are derived from elapsed
 * time, with tolerances for the length of a frame. Drawing goes to a painter that collects
 * vertices and counts triangles, which lets the tests compare geometry without a screen.
 */
#include <nlohmann/json.hpp>

#include "platform/content/ObjectReader.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "platform/draw/Painter.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/particles/TrailRenderer.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

// Records what is drawn instead of drawing it.
struct RecordingPainter : Painter {
  void Draw(const Texture*, const Material*, std::span<const Vertex> drawn,
            std::span<const std::uint16_t> order) override {
    vertices.insert(vertices.end(), drawn.begin(), drawn.end());
    triangles += static_cast<int>(order.size()) / 3;
  }
  void PushClip(const mat4&, Rect) override {}
  void PopClip() override {}
  std::vector<Vertex> vertices;
  int triangles = 0;
};

class ParticleTest : public TestWorld, public ::testing::WithParamInterface<float> {
 protected:
  ParticleTest() { frameTime = 1 / GetParam(); }

  // Builds an object from JSON, keeps it as the original and returns a copy that lives in the
  // world. The fields are filled in a second pass after the whole object has been built.
  SceneObject& Instance(const char* text) {
    Reading reading("test");
    Json json;
    EXPECT_TRUE(ParseJson(text, json, reading));
    ObjectReader reader(reading);
    original = reader.Build(json, "Effect");
    reader.FillFields();
    EXPECT_TRUE(reading.Succeeded());
    return world.Instantiate(*original);
  }
  std::unique_ptr<SceneObject> original;
};

INSTANTIATE_TEST_SUITE_P(FrameRates, ParticleTest, ::testing::Values(20.0f, 144.0f));

TEST_P(ParticleTest, EmitsBurstsAndStreamThenEnds) {
  SceneObject& object =
      Instance(R"({"components": [{"is": "ParticleSystem", "duration": 1, "loop": false, "rate": 20,
    "bursts": [{"count": 5}, {"time": 0.5, "count": 7}], "lifetime": 0.4, "destroysItself": true}],
    "children": [{"name": "Smoke", "components": [{"is": "ParticleSystem", "duration": 0.5, "loop": false,
      "lifetime": [0.5, 1], "rate": 0}]}]})");
  // The system itself needs 1 + 0.4 seconds, but its child needs 0.5 plus the longest lifetime of
  // 1, and the larger sum counts.
  EXPECT_NEAR(original->Find<ParticleSystem>()->TotalDuration(), 1.5f, 1e-5f);
  Ref<ParticleSystem> system = object.Find<ParticleSystem>();
  Step();
  EXPECT_GE(system->particles.size(), 5u);
  StepSeconds(0.35f);
  // The first burst of 5, and 0.35 seconds of the stream at 20 per second.
  EXPECT_NEAR(static_cast<float>(system->particles.size()), 5 + 7, 2);
  StepSeconds(0.25f);
  // The second burst of 7, and the 8 particles that the stream emitted during the last 0.4
  // seconds.
  EXPECT_NEAR(static_cast<float>(system->particles.size()), 7 + 8, 2);  // the first burst has vanished
  StepSeconds(0.5f);
  EXPECT_FALSE(system->IsPlaying());
  // Emission ended after 1 second, but the last particles live until about 1.4.
  EXPECT_TRUE(system->IsAlive());
  StepSeconds(0.4f);
  EXPECT_FALSE(system);
}

TEST_P(ParticleTest, MotionIsIndependentOfFrameRate) {
  SceneObject& object =
      Instance(R"({"components": [{"is": "ParticleSystem", "playsAtOnce": false, "lifetime": 10,
    "shape": "Box", "boxSize": [0, 0, 0], "speed": 4, "gravity": 2, "inWorld": true}]})");
  auto& system = *object.Find<ParticleSystem>();
  object.Place().SetPosition({3, 0, 0});
  system.Emit(2);
  object.Place().SetPosition({50, 0, 0});
  Step();
  StepSeconds(1);
  ASSERT_EQ(system.particles.size(), 2u);
  // Particles in world space stay where they were emitted, although the object has moved on to 50.
  EXPECT_NEAR(system.particles[0].position.x, 3, 1e-3f);
  // Speed 4 for one second, less half of gravity 2, makes 4 - 1 = 3.
  EXPECT_NEAR(system.particles[0].position.y, 3, 0.25f);

  system.Pause();
  // Puts the two particles far apart, so that the bounds checked below must enclose both of them
  // and the corners of their quads.
  system.particles[1].position = {7, 7, 7};
  StepSeconds(0.5f);
  EXPECT_EQ(system.particles[1].position, vec3(7, 7, 7));

  RecordingPainter painter;
  system.Draw(painter);
  // Each of the two particles is a quad of two triangles.
  EXPECT_EQ(painter.triangles, 4);
  Bounds bounds = system.WorldBounds();
  for (const Vertex& vertex : painter.vertices)
    EXPECT_TRUE(glm::all(glm::lessThanEqual(bounds.low, vertex.position)) &&
                glm::all(glm::lessThanEqual(vertex.position, bounds.high)));
}

TEST_P(ParticleTest, FastEmitterSpacesParticlesEvenly) {
  SceneObject& object = Instance(R"({"components": [{"is": "ParticleSystem", "rate": 60, "shape": "Point",
    "speed": 0, "lifetime": 10, "inWorld": true}]})");
  auto& system = *object.Find<ParticleSystem>();
  for (int frame = 1; frame < 30; ++frame) {
    // The object moves 30 units per second, so at a rate of 60 the particles must be 0.5 apart. At
    // 20 frames per second three are due in each frame and must be spread along the path instead
    // of sharing one position.
    object.Place().SetPosition({static_cast<float>(frame) * frameTime * 30, 0, 0});
    Step();
  }
  ASSERT_GT(system.particles.size(), 10u);
  for (std::size_t i = 1; i < system.particles.size(); ++i)
    EXPECT_NEAR(system.particles[i].position.x - system.particles[i - 1].position.x, 0.5f, 0.01f);
}

TEST_P(ParticleTest, DragSlowsParticlesWithoutStoppingThem) {
  SceneObject& object =
      Instance(R"({"components": [{"is": "ParticleSystem", "playsAtOnce": false, "lifetime": 10,
    "shape": "Box", "boxSize": [0, 0, 0], "speed": 4, "drag": 2}]})");
  auto& system = *object.Find<ParticleSystem>();
  system.Emit(1);
  StepSeconds(1);
  // With drag 2 the speed after one second is 4 * exp(-2) = 0.54, and the distance is 4 / 2 * (1 -
  // exp(-2)) = 1.73.
  EXPECT_NEAR(system.particles[0].position.y, 1.73f, 0.1f);
  EXPECT_NEAR(system.particles[0].velocity.y, 0.54f, 0.05f);
}

TEST_P(ParticleTest, ParticlesDoNotAffectGameRandomness) {
  World& game = world;
  // A copy of the generator's state before any particle is emitted. Equal next numbers prove that
  // the game's generator was not used in between.
  Random untouched = game.random;
  Instance(R"({"components": [{"is": "ParticleSystem", "rate": 500}]})");
  StepSeconds(1);
  EXPECT_EQ(game.random.Range(0, 1 << 30), untouched.Range(0, 1 << 30));
}

TEST_P(ParticleTest, TrailsFollowObjectAndDisappear) {
  SceneObject& object =
      Instance(R"({"components": [{"is": "TrailRenderer", "time": 0.5, "destroysItself": true}]})");
  Ref<TrailRenderer> trail = object.Find<TrailRenderer>();
  for (float passed = 0; passed < 1; passed += frameTime) {
    object.Place().SetPosition({passed * 10, 0, 0});
    Step();
  }
  Bounds bounds = trail->WorldBounds();
  // Points last 0.5 seconds at a speed of 10, which makes a trail 5 units long.
  EXPECT_NEAR(bounds.Size().x, 5, 1.1f);
  RecordingPainter painter;
  trail->Draw(painter);
  // Two triangles join each pair of neighbouring points.
  EXPECT_EQ(painter.triangles, 2 * (trail->PointCount() - 1));
  // The object now stands still, so all points expire and the trail destroys itself.
  StepSeconds(0.6f);
  EXPECT_FALSE(trail);
}

}  // namespace
}  // namespace qv
