#pragma once

namespace qv {

// The steps with which a recorded player listens.
void RegisterSoundSteps();

}  // namespace qv
