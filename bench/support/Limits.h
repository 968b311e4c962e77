#pragma once

#include <string>

namespace qv {

// How much a benchmark may cost, compared with another one of the same run, so that the machine's own speed
// does not matter. The program fails if a limit is broken.
//
//   static CostsAtMost frame(3, "FrameOfComponents", "PlainLoop");
struct CostsAtMost {
  CostsAtMost(double times, std::string benchmark, std::string comparedWith);
};

}  // namespace qv
