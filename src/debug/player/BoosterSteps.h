#pragma once

namespace qv {

// What a recorded player does with boosters: "own", "owns", "touch", "link" and "lift".
void RegisterBoosterSteps();

}  // namespace qv
