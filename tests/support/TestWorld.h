#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Log.h"
#include "platform/content/Resources.h"
#include "platform/describe/EnumNames.h"
#include "platform/network/Network.h"
#include "platform/object/World.h"
#include "platform/program/RegisterPlatform.h"
#include "platform/storage/Durable.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"
#include "platform/system/Calendar.h"
#include "platform/system/Device.h"

// Only defined in builds with sanitizers, and therefore null in long_run.
extern "C" [[gnu::weak]] void __sanitizer_print_stack_trace();

namespace qv {

// Failed comparisons print an enum's names instead of its bytes.
template <class Enum>
requires requires(Enum value) { NamesOf(value); }
void PrintTo(const Enum& value, std::ostream* out) { *out << NameOf(value); }

// Base fixture for all tests that need a world. It has no window and no network. The random seed and the
// length of a frame are fixed, the clock starts at noon UTC on 1 March 2024, and the player's data folder is
// empty. At the end of the test the world is closed, and any logged error that was not announced by
// ExpectError fails the test.
//
//   using CageTest = TestWorld;
//   TEST_F(CageTest, BreaksAtTheSecondHit) {
//     Cage& cage = world.NewObject("Cage").Add<Cage>();
//     cage.Hit();
//     Step();
//     ...
//   }
class TestWorld : public ::testing::Test {
 public:
  TestWorld() {
    Log::printFrom = LogKind::WARNING;  // the rest would hide why a test fails
    RegisterPlatform();
    isFlushing = false;
    Files::Data().SetFolder(Program().parent_path() / "players" / std::to_string(getpid()));
    ClearData();
    listening = Log::Listen([this](LogKind kind, const std::string& line) {
      log.push_back(line);
      if (kind == LogKind::ERROR) errors.push_back(line);
    });
    SimulateSystem(UtcTime(std::chrono::seconds(1709294400)));
  }
  ~TestWorld() override { CloseWorld(); }

 protected:
  static constexpr std::uint64_t SEED = 1;

  // The length of one frame in seconds.
  float frameTime = 1 / 60.0f;

 private:
  std::optional<World> held{std::in_place, SEED};

 protected:
  World& world = *held;

  // Every line of the log since the test began, of any kind.
  std::vector<std::string> log;

  // The web pages that the game has opened.
  std::vector<std::string> openedAddresses;

  void Step(int frames = 1) {
    for (int i = 0; i < frames; ++i) world.Step(frameTime);
  }

  // Runs frames for this many seconds.
  void StepSeconds(float seconds) { Step(static_cast<int>(std::ceil(seconds / frameTime - 0.001f))); }

  // Runs frames until the condition holds. If that takes longer than this many seconds, it fails the test and
  // returns false.
  template <class Condition>
  bool StepUntil(Condition condition, float seconds = 30) {
    for (float passed = 0; passed < seconds; passed += frameTime) {
      if (condition()) return true;
      Step();
    }
    if (condition()) return true;
    const auto& test = *::testing::UnitTest::GetInstance()->current_test_info();
    const auto tree =
        Format("{}/waiting/{}.{}.txt", Program().parent_path().string(), test.test_suite_name(), test.name());
    std::filesystem::create_directories(std::filesystem::path(tree).parent_path());
    std::ofstream(tree) << world.Describe();
    ADD_FAILURE() << "the condition did not hold within " << seconds << " seconds. The scene tree is in "
                  << tree;
    if (__sanitizer_print_stack_trace) __sanitizer_print_stack_trace();  // shows which code was waiting
    return false;
  }

  // Allows errors that contain this text. The test fails if there is none.
  void ExpectError(std::string part) { announced.push_back(std::move(part)); }

  // Replaces the world with a new one, as when the player closes the game and starts it again.
  void Restart() {
    UtcTime now = world.Get<Calendar>().Now();
    held.reset();
    Preferences::All().Save();
    Files::WaitUntilWritten();
    Preferences::All().Reload();
    held.emplace(SEED);
    SimulateSystem(now);
  }

  // Overrides must call this last.
  void TearDown() override { CloseWorld(); }

 private:
  static std::filesystem::path Program() { return std::filesystem::read_symlink("/proc/self/exe"); }

  void SimulateSystem(UtcTime now) {
    world.Get<Calendar>().SimulateTime(now);
    world.Get<Network>().SimulateReach(Reach::NONE);
    world.Get<Device>().simulatedLocale = "en_US";
    world.Get<Device>().simulatedBrowser = [this](auto& address) { openedAddresses.push_back(address); };
  }

  static void ClearData() {
    Files::WaitUntilWritten();
    std::filesystem::remove_all(Files::Data().Folder());
    Preferences::All().Reload();
  }

  void CloseWorld() {
    if (!held) return;
    held.reset();
    Log::StopListening(listening);
    Resources::All().Clear();
    ClearData();
    for (auto line = errors.begin(); line != errors.end(); ++line)
      if (std::none_of(announced.begin(), announced.end(),
                       [&](auto& part) { return line->find(part) != line->npos; }) &&
          std::find(errors.begin(), line, *line) == line)  // some are repeated in every frame
        ADD_FAILURE() << "Unexpected error: " << *line;
    for (const std::string& part : announced)
      if (std::none_of(errors.begin(), errors.end(),
                       [&](auto& line) { return line.find(part) != line.npos; }))
        ADD_FAILURE() << "Expected error was not logged: " << part;
  }

  int listening = 0;
  std::vector<std::string> errors;
  std::vector<std::string> announced;
};

}  // namespace qv
