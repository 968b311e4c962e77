#pragma once

#include <string>

#include "platform/routine/Routine.h"

namespace qv {

// For the start-up, once the configuration is in play: loads the sounds that are always needed, applies the
// player's switches and wakes the guide's voice.
void StartAudio();

// Loads the asset with the sounds of this chapter's levels, if it has one.
void LoadLevelSoundsOf(const std::string& chapter);

// Loads the lists of sound events that a scene will need; a level's are those of the BlackBoard's chapter.
Routine PreLoadSoundsForSceneRoutine(std::string scene);
// The same without waiting for it.
void PreLoadSoundsForScene(const std::string& scene);

}  // namespace qv
