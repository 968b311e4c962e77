#pragma once

namespace qv {

// How often the program has asked for memory so far.
long CountAllocations();

}  // namespace qv
