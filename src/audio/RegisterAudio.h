#pragma once

namespace qv {

// Makes the classes of this folder known to content, and the master sound manager to the broadcaster.
void RegisterAudio();

}  // namespace qv
