#pragma once

namespace qv {

// Steps for a player who finds the way alone, from wherever the game was broken off.
void RegisterRoadSteps();

}  // namespace qv
