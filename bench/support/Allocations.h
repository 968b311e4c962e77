#pragma once

namespace qv {

// How often the program has asked for memory so far. Files get onto the disk beside the game, so it waits for
// them first.
long CountAllocations();

}  // namespace qv
