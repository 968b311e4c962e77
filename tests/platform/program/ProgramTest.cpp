/*
 * Starts whole programs without sound and checks how they run from start to exit. The tests cover
 * the skipping of frames when drawing is slow, the fixed date of scripted runs, the closing of the
 * window while the disk is busy, and the message about missing graphics support. Callbacks passed
 * to Run act on the fresh world, and the results are compared once Run has returned.
 */
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <future>
#include <optional>
#include <thread>

#include "platform/Probe.h"
#include "platform/draw/Drawing.h"
#include "platform/program/Program.h"
#include "platform/screen/Screen.h"
#include "platform/storage/Files.h"
#include "platform/system/Calendar.h"
#include "platform/touch/Touch.h"
#include "support/BusyDisk.h"

namespace qv {

// While a finger is held, every step is drawn, so that a flick keeps its speed.
TEST(ProgramTest, SlowDrawingSkipsFramesUnlessFingerIsHeld) {
  Options options;
  options.window = options.sound = false;
  options.frames = 10;
  for (const bool isHeld : {false, true}) {
    int painted = 0, steps = 0;
    // Counts every step but sleeps only in painted ones, which imitates slow drawing that the
    // program has to catch up with.
    Probe::reactions["Picture frame"] = [&](Probe& picture) {
      ++steps;
      if (!picture.GetWorld().Get<Drawing>().IsPainting()) return;
      ++painted;
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
    };
    Program("Slow", options).Run([=](World& world) {
      world.NewObject("Picture").Add<Probe>();
      // The finger is never lifted, so it counts as held for the whole run.
      if (isHeld) world.Get<Touch>().Feed(Touch::Action::DOWN, {5, 5});
    });
    // The limit of frames counts painted frames, not steps.
    EXPECT_EQ(painted, options.frames);
    EXPECT_EQ(steps == painted, isHeld);
    EXPECT_TRUE(isHeld || steps > 2 * painted) << steps;
  }
  // The reactions are static and refer to local variables of the loop, so they must not outlive
  // this test.
  Probe::reactions.clear();
}

TEST(ProgramTest, SeededScriptedPlayerUsesFixedDate) {
  using namespace std::chrono;
  // The process id keeps runs that happen at the same time out of each other's folder.
  const Files home(std::filesystem::temp_directory_path() / ("recorded-" + std::to_string(getpid())));
  home.Write("player.txt", "skip 1440");
  // Files are written in the background, and the program must find the script when it starts.
  Files::WaitUntilWritten();
  Options options;
  options.window = options.sound = false;
  options.seed = 1;
  options.frameTime = 0.02f;
  options.home = home.Folder();
  options.touches = home.Folder() / "player.txt";
  std::vector<sys_days> days;
  for (int start = 0; start < 2; ++start)
    Program("Recorded", options).Run([&](World& world) {
      // The full name is needed because the local vector hides std::chrono::days.
      days.push_back(floor<std::chrono::days>(world.Get<Calendar>().Now()));
    });
  // The first run skips 1440 minutes, which is one day. The second run shares the home folder and
  // therefore begins a day later.
  EXPECT_EQ(days, (std::vector<sys_days>{2024y / March / 1, 2024y / March / 2}));
  std::filesystem::remove_all(home.Folder());
}

TEST(ProgramTest, WindowClosesWithoutWaitingForDisk) {
  ASSERT_TRUE(Screen::Main().Open("Closing"));
  Options options;
  options.window = options.sound = false;  // uses the window that is already open
  options.frames = 1;
  options.frameTime = 0.02f;
  options.home = (std::filesystem::temp_directory_path() / ("closing-" + ToText(getpid()))).string();
  std::optional<BusyDisk> disk;
  std::future<bool> isClosedFirst;
  Program("Closing", options).Run([&](World&) {
    disk.emplace(Files::Data());
    Files::Data().Write("a", "kept");
    isClosedFirst = std::async(std::launch::async, [&] {
      // The time limit turns a deadlock into a failure. If the program waited for the disk before
      // closing the window, this thread would otherwise never release the disk.
      const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
      while (Screen::Main().IsOpen() && std::chrono::steady_clock::now() < end) std::this_thread::yield();
      // Must be read before the disk is released, since the window may close for that reason
      // afterwards.
      const bool isClosed = !Screen::Main().IsOpen();
      disk.reset();
      return isClosed;
    });
  });
  EXPECT_TRUE(isClosedFirst.get());
  EXPECT_TRUE(std::filesystem::exists(options.home + "/a"));
  std::filesystem::remove_all(options.home);
}

// Runs in a separate process, since the graphics driver reads MESA_GLES_VERSION_OVERRIDE only once.
TEST(ProgramTest, ExplainsMissingGraphicsSupport) {
  const auto play = [] {
    setenv("MESA_GLES_VERSION_OVERRIDE", "2.0", true);
    Options options;
    options.sound = false;
    options.frames = 1;
    // Leaves at once with the program's result as exit code, without running static destructors in
    // the child process.
    std::_Exit(Program("Old", options).Run([](World&) {}));
  };
  // This style starts the test binary anew for the child, so no graphics driver has been loaded
  // there yet.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(play(), testing::ExitedWithCode(1), "needs OpenGL ES 3.0.*LIBGL_ALWAYS_SOFTWARE=1 ./play");
}

}  // namespace qv
