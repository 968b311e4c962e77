#pragma once

namespace qv {

// Left to itself, the C library keeps freed memory for later, on each thread as much as the largest picture
// that was ever read there. From this call on, large blocks return to the system as soon as they are freed.
void ReturnLargeBlocksAtOnce();

// For the arrival in another place of the game, while nobody looks: frees the pictures that this visit has
// not used (ResourceUse), and returns all free memory to the system. No pointer to a resource goes bad.
void GiveBackUnusedMemory();

}  // namespace qv
