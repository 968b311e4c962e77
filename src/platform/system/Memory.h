#pragma once

namespace qv {

// Makes the C library return large blocks to the system as soon as they are freed. By default, it keeps them
// for reuse: each thread can then hold as much free memory as the largest picture that it has ever loaded.
void ReturnLargeBlocksAtOnce();

// Frees the pictures that haven't been used since the player came to the current part of the game (see
// ResourceUse), and returns all free memory to the system. Pointers to resources stay valid. Call this while
// the loading screen is visible.
void ReleaseUnusedMemory();

}  // namespace qv
