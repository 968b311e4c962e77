#pragma once

namespace qv {

// Registers the steps of the scripted players that create the contact sheets: "pose", "photograph", "open"
// and "teach".
void RegisterPictureSteps();

}  // namespace qv
