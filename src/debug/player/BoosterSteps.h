#pragma once

namespace qv {

// Registers the steps of scripted players for boosters: "own", "owns", "touch", "link" and "lift".
void RegisterBoosterSteps();

}  // namespace qv
