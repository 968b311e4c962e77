#pragma once

namespace qv {

// Show a message that the disk is full, as soon as the window manager is ready.
void ShowNoSpaceForSaves();
void ShowNoSpaceForBundles(long long megabytes);

}  // namespace qv
