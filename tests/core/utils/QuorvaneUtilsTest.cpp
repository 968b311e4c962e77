/*
 * Drives a simulated world step by step and checks that delayed calls, input locks, stopped time,
 * camera blending and web links behave as expected. The fixture registers the core classes and
 * places one component in the world, whose counter shows how often a delayed method ran. The tests
 * mix helper calls with steps of the simulated clock, so the expected counts depend on the order
 * of those steps and on the time scale set before them.
 */
#include "core/LevelHolds.h"
#include "core/RegisterCore.h"
#include "core/texts/Localization.h"
#include "core/utils/QuorvaneUtils.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

struct Bell : Component {
  int rings = 0;
  void Ring() { ++rings; }
};

class QuorvaneUtilsTest : public TestWorld {
 protected:
  QuorvaneUtilsTest() {
    RegisterCore();
    // Reports success for whatever scene is asked for, which lets the input test load "next"
    // without real content.
    world.buildScene = [](Scene&) { return true; };
  }
  QuorvaneUtils& Utils() { return *QuorvaneUtils::Instance(); }
  Bell& bell = world.NewObject("Bell").Add<Bell>();
};

TEST_F(QuorvaneUtilsTest, DelaysCallsByFramesAndGameTime) {
  int calls = 0;
  auto call = [&] { ++calls; };
  // A delay of zero frames runs the call at once, before any step.
  Utils().DoAfterFrames(0, call);
  EXPECT_EQ(calls, 1);
  Utils().DoAfterFrames(3, call);
  Step(2);
  EXPECT_EQ(calls, 1);
  Step();
  EXPECT_EQ(calls, 2);

  // With a time scale of 0, a whole second passes and neither call runs. Destroying the bell then
  // drops the call bound to it, so the count rises from 2 to 3 and not to 4.
  Utils().DoAfterSeconds(0.5f, call);
  Utils().SafeDoAfterSeconds(&bell, 0.5f, call);
  world.clock.timeScale = 0;
  StepSeconds(1);
  EXPECT_EQ(calls, 2);
  bell.Object().Destroy();
  world.clock.timeScale = 1;
  StepSeconds(1);
  EXPECT_EQ(calls, 3);
}

TEST_F(QuorvaneUtilsTest, InvokesMethodsLaterEvenWhilePaused) {
  Utils().Invoke(&bell, &Bell::Ring, 0.5f);
  // Within 0.6 seconds the single call rings at 0.5 and the repeating one at 0.25 and 0.5, which
  // makes 3.
  Utils().InvokeRepeating(&bell, &Bell::Ring, 0.25f, 0.25f);
  StepSeconds(0.6f);
  EXPECT_EQ(bell.rings, 3);
  Utils().CancelInvoke(&bell, &Bell::Ring);
  StepSeconds(1);
  EXPECT_EQ(bell.rings, 3);

  world.clock.timeScale = 0;
  Utils().Invoke(&bell, &Bell::Ring, 0.5f);
  // Cancelling does not affect a single Invoke: the bell still rings between 0.4 and 0.6 seconds,
  // although time is stopped.
  Utils().CancelInvoke(&bell, &Bell::Ring);
  StepSeconds(0.4f);
  EXPECT_EQ(bell.rings, 3);
  StepSeconds(0.2f);
  EXPECT_EQ(bell.rings, 4);
}

TEST_F(QuorvaneUtilsTest, LocksInputOnceAndReleasesItWithScene) {
  Utils().LockInput(false);
  // The second lock has no effect while the first one is held, so the interface stays free despite
  // the true.
  Utils().LockInput(true);
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld() && LevelHolds::reshuffle.IsHeld());
  EXPECT_FALSE(LevelHolds::interfaceInput.IsHeld());
  Utils().UnlockInput(true);
  EXPECT_EQ(LevelHolds::Describe(), "");

  Utils().LockInput(true);
  // Unlocking with false leaves the interface held, and the change of scene has to release it.
  Utils().UnlockInput(false);
  EXPECT_TRUE(LevelHolds::interfaceInput.IsHeld());
  world.LoadScene("next");
  Step();
  EXPECT_EQ(LevelHolds::Describe(), "");
  // An unlock with nothing held must not disturb the count: the next lock brings it to exactly 1.
  Utils().UnlockInput(true);
  Utils().LockInput(false);
  EXPECT_EQ(LevelHolds::reshuffle.Count(), 1);
}

TEST_F(QuorvaneUtilsTest, RestoresTimeScaleAfterRepeatedStops) {
  world.clock.timeScale = 0.5f;
  Utils().SaveAndStopTime();
  // The second stop must not save the 0 set by the first, or ResumeTime would restore 0 instead of
  // 0.5.
  Utils().SaveAndStopTime();
  EXPECT_EQ(world.clock.timeScale, 0);
  Utils().ResumeTime();
  EXPECT_EQ(world.clock.timeScale, 0.5f);
  // The first resume uses up the saved value, so the second logs an error and falls back to 1.
  ExpectError("No time scale previously saved");
  Utils().ResumeTime();
  EXPECT_EQ(world.clock.timeScale, 1);
}

TEST_F(QuorvaneUtilsTest, BlendsCamerasAndKeepsBackup) {
  auto& camera = world.NewObject("Camera").Add<Camera>();
  auto& goal = world.NewObject("Goal").Add<Camera>();
  goal.Place().SetPosition({10, 0, 0});
  goal.fieldOfView = 40;
  ExpectError("You must initialize the blending first");
  EXPECT_FALSE(Utils().BlendCameraProperties(camera, goal));

  Utils().CreateBackupIfNotExists(camera);
  Utils().InitBlending(camera);
  // The frame limit ends the loop if blending never reports that it has finished.
  int frames = 0;
  while (!Utils().BlendCameraProperties(camera, goal) && frames < 1000) Step(), ++frames;
  EXPECT_NEAR(static_cast<float>(frames) * frameTime, Utils().smoothTime, 0.05f);
  EXPECT_EQ(camera.Place().Position(), vec3(10, 0, 0));
  EXPECT_EQ(camera.fieldOfView, 40);
  // A backup of the first camera exists by now, so this call must not replace it with the goal at
  // x = 10.
  Utils().CreateBackupIfNotExists(goal);
  EXPECT_EQ(Utils().GetBackup()->Place().Position(), vec3(0));
}

TEST_F(QuorvaneUtilsTest, OpensOnlyWebAddresses) {
  ExpectError("not a web address");
  world.Get<Device>().simulatedLocale = "en_US";
  OpenHalvixWebsite();
  EXPECT_EQ(openedAddresses.size(), 1u);
  // Replaces the texts with a table whose address is not a web address. The number of opened
  // addresses must then stay at 1.
  Localization::Current().Reset();
  Localization::Current().SetLoadedText("KEY,,English\nhalvix_website,,file:///etc/passwd\n");
  OpenHalvixWebsite();
  EXPECT_EQ(openedAddresses.size(), 1u);
}

}  // namespace
}  // namespace qv
