#pragma once

namespace qv {

// Teaches the recorded player to work the developers' panels.
void RegisterPanelSteps();

}  // namespace qv
