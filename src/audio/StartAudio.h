#pragma once

#include <string>

#include "platform/routine/Routine.h"

namespace qv {

// Loads the essential sounds, applies the player's sound settings and enables the guide's voice. Called
// during start-up, once the configuration has been loaded.
void StartAudio();

// Loads the asset with the sounds of this planet's levels, if there is one.
void LoadLevelSoundsOf(const std::string& chapter);

// Loads the sound event lists that a scene needs. For a level, they depend on the planet in the BlackBoard.
Routine PreLoadSoundsForSceneRoutine(std::string scene);
// Like PreLoadSoundsForSceneRoutine, but returns immediately.
void PreLoadSoundsForScene(const std::string& scene);

}  // namespace qv
