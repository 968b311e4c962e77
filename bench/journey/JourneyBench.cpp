#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <span>

#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "debug/player/GameSteps.h"
#include "engine/flow/Match3Logic.h"
#include "platform/content/Resources.h"
#include "platform/draw/Drawing.h"
#include "platform/interface/Pointers.h"
#include "platform/program/TouchScript.h"
#include "platform/screen/Screen.h"
#include "platform/system/Calendar.h"
#include "startup/RegisterGame.h"
#include "startup/StartUp.h"
#include "support/FreshHome.h"
#include "support/Limits.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr double LONGEST_FRAME = 8;  // milliseconds
constexpr std::size_t LISTED_FRAMES = 10;
constexpr double MAX_MEMORY = 300;  // MiB
constexpr int VISITS = 40;
constexpr int COMPARED_VISITS = 10;  // number of first and last visits whose lowest memory use is compared
constexpr double MAX_GROWTH = 1.01;
constexpr double MIB = 1024 * 1024;

// Files load in real time, but the frames here run much faster than that, so the steps need a long timeout.
// The player is given discs for the last gate, because it costs more than the levels yield.
constexpr const char* WHOLE_WAY = R"(
patience 1200
travel Vellumor 10
discs 1500
travel to ComingSoonPopup
)";
constexpr const char* BACK_TO_MAP = R"(
patience 1200
press ComingSoonPopup/Button
await free map
)";
// Enters a level and leaves it before the first move.
constexpr const char* VISIT = R"(
patience 1200
press progression/30
press LevelInfoPopup/Play
await turn
key Escape
press PausePopup/Leave
press QuitLevelPopup/Leave
await free map
)";

double Seconds(clockid_t clock) {
  timespec now;
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}
double ThreadMilliseconds() { return Seconds(CLOCK_THREAD_CPUTIME_ID) * 1e3; }

double ResidentMemory() {
  double all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / MIB;
}

double AllocatedMemory() {
  const auto heap = mallinfo2();
  return static_cast<double>(heap.uordblks + heap.hblkhd) / MIB;
}

// Returns the default size, or the one set in QUORVANE_WINDOW, such as 1280x720.
ivec2 WindowSize() {
  ivec2 size(540, 960);
  if (const char* wish = std::getenv("QUORVANE_WINDOW")) std::sscanf(wish, "%dx%d", &size.x, &size.y);
  return size;
}

// Plays through both planets as a new player, in a single session.
class Journey {
 public:
  explicit Journey(bool hasWindow) {
    if (hasWindow)
      Screen::Main().Open("Benchmark", WindowSize());
    else
      Screen::Main().SetSize({540, 960});
    RegisterGame();
    RegisterGameSteps();
    StartUp::teachesNewPlayers = true;
    world.emplace(1).Get<Pointers>();
    world->Get<Drawing>().paints = false;
    world->Get<Calendar>().SimulateTime(world->Get<Calendar>().Now());
    world->LoadScene(GameNames::PERMISSIONS_SCENE);
  }

  // Runs the steps and returns an error message if one of them fails.
  std::optional<std::string> Travel(const char* way, const std::function<void(World&)>& playFrame) {
    TouchScript player(*world);
    player.Parse(way, "the journey");
    while (!player.IsOver()) {
      player.Run();
      playFrame(*world);
    }
    return player.Finish();
  }

 private:
  FreshHome home;
  std::optional<World> world;
};

// Prints how much memory is in use, and returns the resident memory in MiB. On a terminal, each report
// overwrites the previous one.
double ReportMemory() {
  const double resident = ResidentMemory();
  std::printf("%5.1f MiB resident, %5.1f allocated%c", resident, AllocatedMemory(),
              isatty(STDOUT_FILENO) ? '\r' : '\n');
  std::fflush(stdout);
  return resident;
}

// Plays with a window. To save time, the game runs with long frames and renders only one every two seconds.
// Levels differ in how much memory they need, so leaks are measured by entering the same level repeatedly.
std::optional<std::string> MeasureMemory() {
  double most = 0;
  const auto playFrame = [&](World& world) {
    const bool paints = world.Get<Drawing>().paints = world.clock.frame % 20 == 0;
    world.Step(0.1f);
    if (!paints) return;
    Screen::Main().WaitUntilDrawn();
    most = std::max(most, ResidentMemory());
  };
  Owner listener;
  Match3Logic::OnWinGame.Subscribe(&listener, ReportMemory);
  Journey journey(true);
  for (const char* way : {WHOLE_WAY, BACK_TO_MAP})
    if (const auto trouble = journey.Travel(way, playFrame)) return trouble;

  std::vector<double> afterVisit;
  for (int visit = 0; visit < VISITS; ++visit) {
    if (const auto trouble = journey.Travel(VISIT, playFrame)) return trouble;
    afterVisit.push_back(ReportMemory());
  }
  const double before = std::ranges::min(std::span(afterVisit).first(COMPARED_VISITS));
  const double growth = std::ranges::min(std::span(afterVisit).last(COMPARED_VISITS)) / before;
  std::printf("At most %.0f MiB. %d visits to one level multiply the memory in use by %.3f\n", most, VISITS,
              growth);
  if (most > MAX_MEMORY) return Format("over {} MiB", MAX_MEMORY);
  if (growth > MAX_GROWTH) return "memory grows from visit to visit";
  return std::nullopt;
}

bool IsLoading() {
  const WindowManager* windows = WindowManager::Current();
  return !windows || !windows->TopWindow() || windows->IsOpen(WindowId::Splash) ||
         LoadingScreen::isInstanced();
}

std::string WherePlayerIs() {
  const WindowId window = WindowManager::Current()->TopWindow()->Id();
  return Format("{}/{}, {}", BlackBoard::Instance()->chapterName, BlackBoard::Instance()->levelNumber,
                *NamesOf(window).Name(static_cast<long long>(window)));
}

struct Frame {
  double took;  // milliseconds
  double end;   // in seconds; matches the timestamps of "perf record -k CLOCK_MONOTONIC"
  std::string place;
};

// Plays without a window, at 60 frames per second. The time that the scripted player needs to choose its
// steps is not counted. If a frame takes too long, repeats the whole journey, because another process may
// have caused the delay.
std::optional<std::string> MeasureFrames(int tries = 3) {
  std::vector<Frame> longest;  // longest first
  double all = 0;
  int frames = 0, slow = 0;
  const auto trouble = Journey(false).Travel(WHOLE_WAY, [&](World& world) {
    const bool wasLoading = IsLoading();
    const double start = ThreadMilliseconds();
    world.Step();
    const double took = ThreadMilliseconds() - start;
    if (wasLoading || IsLoading()) return;
    ++frames;
    all += took;
    slow += took > LONGEST_FRAME;
    if (longest.size() == LISTED_FRAMES && took <= longest.back().took) return;
    longest.push_back({took, Seconds(CLOCK_MONOTONIC), WherePlayerIs()});
    std::ranges::stable_sort(longest, std::greater(), &Frame::took);
    if (longest.size() > LISTED_FRAMES) longest.pop_back();
  });
  if (trouble) return trouble;

  std::printf("%d frames outside of loading screens: %.2f ms each. The longest:\n", frames, all / frames);
  for (const Frame& frame : longest)
    std::printf("%6.1f ms  until %.4f s  %s\n", frame.took, frame.end, frame.place.c_str());
  if (!IsOver(longest.front().took, LONGEST_FRAME)) return std::nullopt;
  if (tries > 1) return MeasureFrames(tries - 1);
  return Format("{} frames of over {} ms", slow, LONGEST_FRAME);
}

// Measures memory first, because the other measurement would increase it. QUORVANE_JOURNEY=memory or =frames
// runs only that measurement.
void WholeJourney(benchmark::State& state) {
  const std::string only = std::getenv("QUORVANE_JOURNEY") ? std::getenv("QUORVANE_JOURNEY") : "";
  for (auto _ : state) {
    std::string broken;
    if (only != "frames") broken += MeasureMemory().value_or("") + " ";
    if (only != "memory") broken += MeasureFrames().value_or("");
    if (!Trimmed(broken).empty()) state.SkipWithError(broken.c_str());
  }
}
BENCHMARK(WholeJourney)->Iterations(1)->Repetitions(1);

}  // namespace

}  // namespace qv
