#pragma once

namespace qv {

// Registers the steps with which scripted players check which sounds are playing.
void RegisterSoundSteps();

}  // namespace qv
