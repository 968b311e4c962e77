/*
 * Checks that objects and particles sent from one camera's view into another reach the target, and
 * when their arrival is reported. Both tests go through Send, which builds the target and both
 * cameras, starts the move and steps the world until the callback raises the shared reports
 * counter. That counter must be zero before Send, or the wait ends at once.
 */
#include "levelflow/counters/SendObjectToUI.h"
#include "platform/draw/Camera.h"
#include "platform/particles/ParticleSystem.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

class SendObjectToUITest : public TestWorld {
 protected:
  SendObjectToUITest() { RegisterGame(); }

  // Sends the objects to (8, 0) in a view twice as large as their own. Returns the seconds until the sender
  // reports their arrival.
  double Send(SendObjectToUI& sender) {
    SceneObject& target = world.NewObject("Target");
    target.Place().SetPosition({8, 0, 0});
    const double start = world.clock.realTime;
    sender.MoveObject(target, MakeCamera(5), MakeCamera(10), [this] { ++reports; });
    EXPECT_TRUE(StepUntil([this] { return reports > 0; }));
    return world.clock.realTime - start;
  }

  Camera& MakeCamera(float size) {
    auto& camera = world.NewObject("Camera").Add<Camera>();
    camera.orthographic = true;
    camera.size = size;
    camera.Place().SetPosition({0, 0, -10});
    return camera;
  }

  int reports = 0;
};

}  // namespace

TEST_F(SendObjectToUITest, ReportsOnceAfterLastObjectArrives) {
  const Ref<SendObjectToUI> sender = world.NewObject("Sender").Add<SendObjectToUI>();
  const SceneObject& gem = world.NewObject("Gem");
  sender->InstantiateObjects({&gem, nullptr, &gem, &gem});
  EXPECT_NEAR(Send(*sender), 1.3, 0.06);
  // The target's x of 8 in a view of size 10 matches 4 in the sender's view of size 5: 8 * 5 / 10.
  EXPECT_NEAR(sender->objects.back()->Place().Position().x, 4, 0.01f);
  // Waiting until the sender is gone leaves time for a second report, which the count below would
  // show.
  EXPECT_TRUE(StepUntil([&] { return !sender; }));
  EXPECT_EQ(reports, 1);
}

TEST_F(SendObjectToUITest, CollectsParticlesAndReportsEvenWithoutAny) {
  for (const int count : {20, 0}) {
    reports = 0;
    auto& sender = world.NewObject("Sender").Add<SendParticleToUI>();
    auto& sparks = world.NewObject("Sparks", &sender.Object()).Add<ParticleSystem>();
    sparks.rate = 0;
    sparks.lifetime = 10;
    sparks.Emit(count);
    sender.objects = {sparks.Object()};
    const double seconds = Send(sender);
    EXPECT_TRUE(count > 0 ? seconds < 0.9 : seconds < 1) << seconds;
    EXPECT_TRUE(sparks.particles.empty());
  }
}

}  // namespace qv
