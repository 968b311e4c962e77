#pragma once

#include <benchmark/benchmark.h>

#include <functional>
#include <string>

namespace qv {

// Marks this run of a benchmark as failed. The program then prints the first reason and exits with an error.
// Unlike State::SkipWithError, this also works if only some of several repetitions fail.
void Fail(benchmark::State& state, std::string why);

// Returns the CPU time of all threads in seconds, which is hardly affected by other processes.
double ProcessorClock();
// Returns the wall-clock time in seconds, for benchmarks that include waiting.
double WallClock();

// Whether a CPU time exceeds its limit. Limits apply to an idle machine with eight processors. On slower
// machines, they are raised in proportion to the duration of a fixed reference workload.
bool IsOver(double time, double limit);

// Measures up to ten times, until the result is within the limit in seconds, and reports the best time. As in
// IsOver, the limit is raised on slower machines. The benchmark must be registered with one iteration, one
// repetition and manual time.
void KeepWithin(benchmark::State& state, double limit, double (*clock)(),
                const std::function<double()>& measure);

// Limits the cost of a benchmark relative to another one from the same run, so that the speed of the machine
// does not matter. The program fails if a limit is exceeded.
//
//   static CostsAtMost frame(3, "FrameOfComponents", "PlainLoop");
struct CostsAtMost {
  CostsAtMost(double times, std::string benchmark, std::string comparedWith);
};

}  // namespace qv
