#pragma once

#include <benchmark/benchmark.h>

#include <string>

namespace qv {

// Says why this run of a benchmark is not good enough; the program then fails. Other repetitions may be: the
// library's SkipWithError bears that only where all of them fail, or where there is but one.
void Fail(benchmark::State& state, std::string why);

// How much a benchmark may cost, compared with another one of the same run, so that the machine's own speed
// does not matter. The program fails if a limit is broken.
//
//   static CostsAtMost frame(3, "FrameOfComponents", "PlainLoop");
struct CostsAtMost {
  CostsAtMost(double times, std::string benchmark, std::string comparedWith);
};

}  // namespace qv
