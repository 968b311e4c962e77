#pragma once

namespace qv {

// The steps with which a recorded player looks into the save.
void RegisterSaveSteps();

}  // namespace qv
