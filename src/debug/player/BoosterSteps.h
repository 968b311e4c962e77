#pragma once

namespace qv {

// Registers the steps with which scripted players get and use boosters: "own", "owns", "touch", "link" and
// "lift".
void RegisterBoosterSteps();

}  // namespace qv
