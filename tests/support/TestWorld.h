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

// Only the sanitizers bring it; long_run does without.
extern "C" [[gnu::weak]] void __sanitizer_print_stack_trace();

namespace qv {

// Failed comparisons show an enum's names, such as a window's, in place of its bytes.
template <class Enum>
requires requires(Enum value) { NamesOf(value); }
void PrintTo(const Enum& value, std::ostream* out) { *out << NameOf(value); }

// The fixture of every test that needs a world: no window, a fixed seed, frames of a fixed length. At its end
// the world is closed, and the test fails on every error in the log that it did not announce. Outside
// of the game it is noon in universal time, on the first of March 2024; there is no network, and the player's
// data folder is empty.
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
      if (kind == LogKind::FAILURE) errors.push_back(line);
    });
    Surround(UtcTime(std::chrono::seconds(1709294400)));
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

  // Every line of the log since the test began, whatever its kind.
  std::vector<std::string> log;

  // The web pages that the game has shown to the player.
  std::vector<std::string> openedAddresses;

  // Runs whole frames.
  void Step(int frames = 1) {
    for (int i = 0; i < frames; ++i) world.Step(frameTime);
  }

  // Runs as many frames as fill this many seconds.
  void StepSeconds(float seconds) { Step(static_cast<int>(std::ceil(seconds / frameTime - 0.001f))); }

  // Runs frames until the condition holds. False, and a failed test, if it does not within this many seconds.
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
    ADD_FAILURE() << "still waiting after " << seconds << " seconds. What there was then: " << tree;
    if (__sanitizer_print_stack_trace) __sanitizer_print_stack_trace();  // who was waiting
    return false;
  }

  // Announces errors whose lines contain this text. The test fails if none comes.
  void ExpectError(std::string part) { announced.push_back(std::move(part)); }

  // Ends the world and begins another, as when the player closes the game and comes back.
  void Restart() {
    UtcTime now = world.Get<Calendar>().Now();
    held.reset();
    Preferences::All().Save();
    Files::WaitUntilWritten();
    Preferences::All().Reload();
    held.emplace(SEED);
    Surround(now);
  }

  // A subclass that has more to do at the end calls this last.
  void TearDown() override { CloseWorld(); }

 private:
  static std::filesystem::path Program() { return std::filesystem::read_symlink("/proc/self/exe"); }

  void Surround(UtcTime now) {
    world.Get<Calendar>().Pretend(now);
    world.Get<Network>().PretendReach(Reach::NONE);
    world.Get<Device>().pretendedLocale = "en_US";
    world.Get<Device>().pretendedBrowser = [this](auto& address) { openedAddresses.push_back(address); };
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
          std::find(errors.begin(), line, *line) == line)  // some come in every frame
        ADD_FAILURE() << "Unexpected error: " << *line;
    for (const std::string& part : announced)
      if (std::none_of(errors.begin(), errors.end(),
                       [&](auto& line) { return line.find(part) != line.npos; }))
        ADD_FAILURE() << "The expected error did not come: " << part;
  }

  int listening = 0;
  std::vector<std::string> errors;
  std::vector<std::string> announced;
};

}  // namespace qv
