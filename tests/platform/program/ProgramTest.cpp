#include <chrono>
#include <thread>

#include "platform/Probe.h"
#include "platform/draw/Drawing.h"
#include "platform/program/Program.h"
#include "platform/touch/Touch.h"

namespace qv {

// A finger moves once a picture, so that a flick keeps its speed.
TEST(ProgramTest, SlowPaintingLeavesTheGameItsPaceUnlessAFingerIsHeld) {
  Options options;
  options.window = options.sound = false;
  options.frames = 10;
  for (const bool isHeld : {false, true}) {
    int painted = 0, steps = 0;
    Probe::reactions["Picture frame"] = [&](Probe& picture) {
      ++steps;
      if (!picture.GetWorld().Get<Drawing>().IsPainting()) return;
      ++painted;
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
    };
    Program("Slow", options).Run([=](World& world) {
      world.NewObject("Picture").Add<Probe>();
      if (isHeld) world.Get<Touch>().Feed(Touch::Action::DOWN, {5, 5});
    });
    EXPECT_EQ(painted, options.frames);
    EXPECT_EQ(steps == painted, isHeld);
    EXPECT_TRUE(isHeld || steps > 2 * painted) << steps;
  }
  Probe::reactions.clear();
}

}  // namespace qv
