#pragma once

namespace qv {

// Registers the classes for runners, battles, layout scripts and most types of actors. Called by
// RegisterScene.
void RegisterMovingScenes();

}  // namespace qv
