/*
 * Checks when the game's pace rests, when it idles and how long a frame is made to wait. The tests
 * take the world's FramePace, step simulated frames or seconds, and read its state in between.
 * Holds on calm and lively serve as the inputs that switch idling on and off.
 */
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/screen/FramePace.h"
#include "platform/screen/Screen.h"
#include "support/TestWorld.h"

namespace qv {

using FramePaceTest = TestWorld;

TEST_F(FramePaceTest, RestsOnlyWhilePictureIsStatic) {
  ASSERT_TRUE(Screen::Main().Open("Pace", {64, 64}));
  SceneObject& eye = world.NewObject("Camera");
  eye.Place().SetPosition({0, 0, -10});
  eye.Add<Camera>().orthographic = true;
  auto& lamp = world.NewObject("Lamp").Add<SpriteRenderer>();
  lamp.sprite = Resources::All().Find<Sprite>("tiles/red");
  const FramePace& pace = world.Get<FramePace>();
  Step(40);
  EXPECT_TRUE(pace.IsResting());
  lamp.color.a = 0.5f;
  Step();
  EXPECT_FALSE(pace.IsResting());
  world.Pause(true);
  EXPECT_TRUE(pace.IsResting()) << "the game must rest while its window is minimised";
  Screen::Main().Close();
}

TEST_F(FramePaceTest, IdlesOnlyAfterCalmPeriod) {
  FramePace& pace = world.Get<FramePace>();
  Hold calm(pace.calm, &world.NewObject("Board"));
  StepSeconds(1);
  EXPECT_FALSE(pace.IsIdling());
  StepSeconds(1);
  EXPECT_TRUE(pace.IsIdling());
  // The calm hold is still in place here, so a lively hold outranks it.
  Hold flight(pace.lively, &world.NewObject("Gems"));
  Step();
  EXPECT_FALSE(pace.IsIdling());
  flight.Release();
  StepSeconds(2);
  EXPECT_TRUE(pace.IsIdling());
  calm.Release();
  Step();
  EXPECT_FALSE(pace.IsIdling());
}

TEST_F(FramePaceTest, LimitsFrameRate) {
  FramePace& pace = world.Get<FramePace>();
  pace.framesPerSecond = 100;
  const auto start = std::chrono::steady_clock::now();
  // Eleven calls enclose ten intervals of 10 ms, so at least 100 ms must pass even if the first
  // call returns at once.
  for (int frame = 0; frame <= 10; ++frame) pace.WaitForNextFrame();
  EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(100));
}

}  // namespace qv
