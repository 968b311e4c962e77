#pragma once

namespace qv {

// Registers the classes for runners, battles, layout scripts and all types of actors. Called by
// RegisterScene.
void RegisterMovingScenes();

}  // namespace qv
