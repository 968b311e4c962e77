#pragma once

namespace qv {

// Returns the number of memory allocations so far. Waits for pending file writes first, because they run on
// another thread.
long CountAllocations();

}  // namespace qv
