#pragma once

namespace qv {

// Tell the player that the disk is too full, as soon as no other window is in the way.
void ShowNoSpaceForSaves();
void ShowNoSpaceForBundles(long long megabytes);

}  // namespace qv
