#pragma once

#include <functional>
#include <string>

#include "platform/routine/Routine.h"

namespace qv {

struct BrivoMemoryData;

enum class SoundLocationType { GAME, MAP };

// Loads the sounds for a chapter's map or levels, unloads all others, and then calls OnReloaded. If the
// chapter is locked, does nothing and never calls OnReloaded.
Routine ReloadSoundAssets(const BrivoMemoryData* chapter, SoundLocationType location,
                          std::function<void()> OnReloaded);

Routine PreLoadSoundsForMap(std::string map);

}  // namespace qv
