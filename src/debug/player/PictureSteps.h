#pragma once

namespace qv {

// The steps of those who tour the game for its contact sheets: "pose", "photograph" and "open".
void RegisterPictureSteps();

}  // namespace qv
