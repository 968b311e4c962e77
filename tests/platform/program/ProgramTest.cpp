#include <chrono>
#include <thread>

#include "platform/Probe.h"
#include "platform/draw/Drawing.h"
#include "platform/program/Program.h"

namespace qv {

TEST(ProgramTest, SlowPaintingLeavesTheGameItsPace) {
  Options options;
  options.window = options.sound = false;
  options.frames = 10;
  int painted = 0, steps = 0;
  Probe::reactions["Picture frame"] = [&](Probe& picture) {
    ++steps;
    if (!picture.GetWorld().Get<Drawing>().IsPainting()) return;
    ++painted;
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  };
  Program("Slow", options).Run([](World& world) { world.NewObject("Picture").Add<Probe>(); });
  EXPECT_EQ(painted, options.frames);
  EXPECT_GT(steps, 2 * options.frames);
  Probe::reactions.clear();
}

}  // namespace qv
