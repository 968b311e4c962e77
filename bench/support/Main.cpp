#include <benchmark/benchmark.h>
#include <png.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <limits>
#include <map>
#include <optional>
#include <random>
#include <thread>
#include <vector>

#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/storage/Files.h"
#include "support/Limits.h"

namespace qv {

namespace {

struct Limit {
  double times;
  std::string benchmark;
  std::string comparedWith;
};

std::vector<Limit>& Limits() {
  static std::vector<Limit> limits;
  return limits;
}

// The name of the counter that marks a failed run. Counters can only store numbers, so its value is the index
// of the error message in Failures.
constexpr const char* FAILURE = "failure";
std::vector<std::string>& Failures() {
  static std::vector<std::string> failures;
  return failures;
}

// Newer versions of Google Benchmark call a failed run "skipped" and require a unit for times.
template <typename Run>
constexpr bool IS_NEWER = requires(Run run) {
  run.skipped;
};

template <typename Run>
std::optional<std::string> FailureOf(const Run& run) {
  if constexpr (IS_NEWER<Run>) {
    if (run.skipped) return run.skip_message;
  } else if (run.error_occurred) {
    return run.error_message;
  }
  return std::nullopt;
}

// Keeps the best time of each benchmark, because slower runs were disturbed by other processes.
class Reporter : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context&) override { return true; }

  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      std::string name = run.run_name.function_name;
      if (!run.run_name.args.empty()) name += "/" + run.run_name.args;
      if (const std::optional<std::string> why = FailureOf(run)) {
        ReportFailure(name, *why);
      } else if (run.run_type == Run::RT_Iteration) {
        if (const auto failure = run.counters.find(FAILURE); failure != run.counters.end())
          ReportFailure(name, Failures().at(static_cast<std::size_t>(failure->second.value)));
        // Use wall-clock time for the benchmarks that request it. These are the ones with rendering, which
        // runs on several threads.
        bool isReal = !run.run_name.time_type.empty();
        double all = isReal ? run.real_accumulated_time : run.cpu_accumulated_time;
        double time = all / static_cast<double>(run.iterations);
        auto [best, isNew] = times.try_emplace(name, time);
        best->second = std::min(best->second, time);
      }
    }
  }

  void PrintTimes() const {
    for (auto& [name, seconds] : times) std::printf("%-34s %12.3f us\n", name.c_str(), seconds * 1e6);
  }

  // Prints whether each limit was met. Limits for benchmarks that were not run are ignored.
  bool CheckLimits() const {
    bool kept = !failed;
    for (const Limit& limit : Limits()) {
      auto measured = times.find(limit.benchmark), other = times.find(limit.comparedWith);
      if (measured == times.end() || other == times.end()) continue;
      double ratio = measured->second / other->second;
      std::printf("%-34s %6.2f times %s, at most %g%s\n", limit.benchmark.c_str(), ratio,
                  limit.comparedWith.c_str(), limit.times, ratio > limit.times ? ": TOO SLOW" : "");
      kept = kept && ratio <= limit.times;
    }
    return kept;
  }

 private:
  void ReportFailure(const std::string& name, const std::string& why) {
    std::printf("%-34s FAILED: %s\n", name.c_str(), why.c_str());
    failed = true;
  }

  std::map<std::string, double> times;
  bool failed = false;
};

png_image Picture() {
  png_image picture{};
  picture.version = PNG_IMAGE_VERSION;
  picture.width = picture.height = 512;
  picture.format = PNG_FORMAT_RGBA;
  return picture;
}

std::vector<png_byte> PackPicture() {
  png_image picture = Picture();
  std::vector<png_byte> pixels(PNG_IMAGE_SIZE(picture)), packed(pixels.size());
  std::minstd_rand random;
  for (std::size_t i = 0; i < pixels.size(); ++i)
    pixels[i] = static_cast<png_byte>(i / 64 + random() % 8 / 7);
  png_alloc_size_t size = packed.size();
  png_image_write_to_memory(&picture, packed.data(), &size, false, pixels.data(), 0, nullptr);
  return packed;
}

// Runs the reference workload. It resembles what the game does at start-up, but uses none of the game's code.
// It deliberately needs little memory: memory-bound work takes twice as long while other processes fill the
// caches, but starting the game does not.
void UnpackPictures() {
  static const std::vector<png_byte> packed = PackPicture();
  std::vector<png_byte> pixels(PNG_IMAGE_SIZE(Picture()));
  for (int i = 0; i < 8; ++i) {
    png_image picture = Picture();
    png_image_begin_read_from_memory(&picture, packed.data(), packed.size());
    picture.format = PNG_FORMAT_RGBA;
    png_image_finish_read(&picture, nullptr, pixels.data(), 0, nullptr);
  }
}

// Runs the reference workload in this many threads at once. Returns the factor by which it is slower than on
// an idle machine.
double Slowness(double (*clock)(), std::size_t threads, double quiet) {
  double best = std::numeric_limits<double>::max();
  for (int i = 0; i < 3; ++i) {
    const double start = clock();
    std::vector<std::jthread> others;
    while (others.size() + 1 < threads) others.emplace_back(UnpackPictures);
    UnpackPictures();
    others.clear();
    best = std::min(best, clock() - start);
  }
  return std::max(1.0, best / quiet);
}

// Wall-clock time also depends on the number of idle processors, because rendering and loading use eight
// threads. Therefore, also runs the workload in eight threads.
double Slowness(double (*clock)()) {
  const double alone = Slowness(clock, 1, 0.03);
  return clock == WallClock ? std::max(alone, Slowness(clock, 8, 0.06)) : alone;
}

// Creates a separate player folder for the benchmarks, which is empty at first. They must not touch the save
// of the developer who runs them.
class OwnFolder {
 public:
  OwnFolder() {
    Files::Data().SetFolder(std::filesystem::temp_directory_path() / Format("quorvane-bench-{}", getpid()));
    Empty();  // a killed run leaves its folder behind, and process IDs are reused
  }
  OwnFolder(const OwnFolder&) = delete;
  ~OwnFolder() {
    Files::WaitUntilWritten();
    Empty();
  }

 private:
  static void Empty() { std::filesystem::remove_all(Files::Data().Folder()); }
};

}  // namespace

double ProcessorClock() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }
double WallClock() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

bool IsOver(double time, double limit) { return time > limit && time > limit * Slowness(ProcessorClock); }

void Fail(benchmark::State& state, std::string why) {
  state.counters.emplace(FAILURE, static_cast<double>(Failures().size()));
  Failures().push_back(std::move(why));
}

void KeepWithin(benchmark::State& state, double limit, double (*clock)(),
                const std::function<double()>& measure) {
  for (auto _ : state) {
    double best = std::numeric_limits<double>::max(), slowness = best;
    for (int tries = 0; tries < 10 && best > limit; ++tries) {
      best = std::min(best, measure());
      slowness = std::min(slowness, Slowness(clock));
    }
    state.SetIterationTime(best);
    if (best > limit * slowness)
      Fail(state, std::to_string(best) + " seconds at best, at most " + std::to_string(limit * slowness));
  }
}

CostsAtMost::CostsAtMost(double times, std::string benchmark, std::string comparedWith) {
  Limits().push_back({times, std::move(benchmark), std::move(comparedWith)});
}

}  // namespace qv

int main(int count, char** arguments) {
  qv::Log::printFrom = qv::LogKind::WARNING;  // other messages would clutter the results
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  // Stop SDL from turning Ctrl-C into an event, which is not handled here.
  setenv("SDL_NO_SIGNAL_HANDLERS", "1", 0);
  // Interleave and repeat the benchmarks, so that other processes affect all of them equally.
  std::vector<char*> all(arguments, arguments + count);
  constexpr const char* UNIT = qv::IS_NEWER<benchmark::BenchmarkReporter::Run> ? "s" : "";
  std::string defaults[] = {"--benchmark_repetitions=5", std::string("--benchmark_min_time=0.05") + UNIT,
                            "--benchmark_enable_random_interleaving=true"};
  for (std::string& argument : defaults) all.insert(all.begin() + 1, argument.data());
  count = static_cast<int>(all.size());
  benchmark::Initialize(&count, all.data());
  if (benchmark::ReportUnrecognizedArguments(count, all.data())) return 2;
  const qv::OwnFolder folder;
  qv::Reporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
  reporter.PrintTimes();
  return reporter.CheckLimits() ? 0 : 1;
}
