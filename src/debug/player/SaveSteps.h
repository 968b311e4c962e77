#pragma once

namespace qv {

// Registers the step "saved", with which scripted players check the save.
void RegisterSaveSteps();

}  // namespace qv
