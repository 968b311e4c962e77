#pragma once

#include <benchmark/benchmark.h>

#include <functional>
#include <string>

namespace qv {

// Says why this run of a benchmark is not good enough; the program then fails and tells the first reason.
// Other repetitions may be: the library's SkipWithError bears that only where all of them fail, or where
// there is but one.
void Fail(benchmark::State& state, std::string why);

// Seconds of the processors, of all threads together: they hardly grow while others use the machine as well.
double ProcessorClock();
// Seconds on the wall, for what may wait for something.
double WallClock();

// Whether something takes more time of the processors than it may. Limits are meant for a quiet machine with
// eight of them: where a fixed piece of work takes longer than there, the game is allowed as much more.
bool IsOver(double time, double limit);

// Measures up to ten times, until it takes no more than so many seconds of this clock. The best time counts,
// and slower machines are allowed more, as above. For benchmarks of one iteration and one repetition, with a
// time of their own.
void KeepWithin(benchmark::State& state, double limit, double (*clock)(),
                const std::function<double()>& measure);

// How much a benchmark may cost, compared with another one of the same run, so that the machine's own speed
// does not matter. The program fails if a limit is broken.
//
//   static CostsAtMost frame(3, "FrameOfComponents", "PlainLoop");
struct CostsAtMost {
  CostsAtMost(double times, std::string benchmark, std::string comparedWith);
};

}  // namespace qv
