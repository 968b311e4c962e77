#pragma once

namespace qv {

// The steps of those who tour the game for its contact sheets: "pose", "photograph", "open" and "teach".
void RegisterPictureSteps();

}  // namespace qv
