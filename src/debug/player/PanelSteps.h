#pragma once

namespace qv {

// Registers the steps with which scripted players use the developer panels.
void RegisterPanelSteps();

}  // namespace qv
