#pragma once

#include <functional>
#include <string>

#include "platform/routine/Routine.h"

namespace qv {

struct BrivoMemoryData;

enum class SoundLocationType { GAME, MAP };

// Loads the sounds that a chapter needs on its map or in its levels, and lets go of all others. For a locked
// chapter it does nothing, and does not call back.
Routine ReloadSoundAssets(const BrivoMemoryData* chapter, SoundLocationType location,
                          std::function<void()> OnReloaded);

Routine PreLoadSoundsForMap(std::string map);

}  // namespace qv
