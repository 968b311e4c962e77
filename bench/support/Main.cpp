#include <benchmark/benchmark.h>
#include <sched.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <limits>
#include <map>
#include <optional>
#include <vector>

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

// What went wrong in single runs. A run can only hand on numbers, so a counter of this name says which.
constexpr const char* FAILURE = "failure";
std::vector<std::string>& Failures() {
  static std::vector<std::string> failures;
  return failures;
}

// Newer versions of the library call a run that failed a skipped one, and want a unit with each time.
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

// Keeps the best time of each benchmark: what took longer was disturbed by something else.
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
        // Drawing is done by other threads: such benchmarks ask for real time.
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

  // Says of each limit whether it was kept. Those whose benchmarks were not run do not count.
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

void MoveToNextProcessor() {
  cpu_set_t all, next;
  sched_getaffinity(0, sizeof all, &all);
  int processor = sched_getcpu();
  do {
    processor = (processor + 1) % CPU_SETSIZE;
  } while (!CPU_ISSET(processor, &all));
  CPU_ZERO(&next);
  CPU_SET(processor, &next);
  sched_setaffinity(0, sizeof next, &next);
  sched_setaffinity(0, sizeof all, &all);  // it stays there by itself, and its threads may go anywhere
}

}  // namespace

void Fail(benchmark::State& state, std::string why) {
  state.counters.emplace(FAILURE, static_cast<double>(Failures().size()));
  Failures().push_back(std::move(why));
}

void KeepWithin(benchmark::State& state, double limit, const std::function<double()>& measure) {
  using Clock = std::chrono::steady_clock;
  const Clock::time_point end = Clock::now() + std::chrono::seconds(30);
  for (auto _ : state) {
    double best = std::numeric_limits<double>::max();
    do {
      best = std::min(best, measure());
      if (best > limit) MoveToNextProcessor();
    } while (best > limit && Clock::now() < end);
    state.SetIterationTime(best);
    if (best > limit)
      Fail(state, std::to_string(best) + " seconds at best, at most " + std::to_string(limit));
  }
}

CostsAtMost::CostsAtMost(double times, std::string benchmark, std::string comparedWith) {
  Limits().push_back({times, std::move(benchmark), std::move(comparedWith)});
}

}  // namespace qv

int main(int count, char** arguments) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  // Mixed and repeated, so that whatever else the machine does hits all of them alike.
  std::vector<char*> all(arguments, arguments + count);
  constexpr const char* UNIT = qv::IS_NEWER<benchmark::BenchmarkReporter::Run> ? "s" : "";
  std::string defaults[] = {"--benchmark_repetitions=5", std::string("--benchmark_min_time=0.05") + UNIT,
                            "--benchmark_enable_random_interleaving=true"};
  for (std::string& argument : defaults) all.insert(all.begin() + 1, argument.data());
  count = static_cast<int>(all.size());
  benchmark::Initialize(&count, all.data());
  if (benchmark::ReportUnrecognizedArguments(count, all.data())) return 2;
  qv::Reporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
  reporter.PrintTimes();
  return reporter.CheckLimits() ? 0 : 1;
}
