#pragma once

namespace qv {

// Registers the component classes of this folder, so that content can use them, and gives
// AudioEventsBroadcaster access to the MasterSoundManager.
void RegisterAudio();

}  // namespace qv
