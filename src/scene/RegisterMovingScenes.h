#pragma once

namespace qv {

// Runners, battles, the scripts of single layouts and all kinds of actors; a part of RegisterScene.
void RegisterMovingScenes();

}  // namespace qv
