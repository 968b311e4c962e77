#pragma once

namespace qv {

// Registers the game-specific steps for scripted players, such as swapping tiles and playing a level. Also
// registers the information that is reported if a player gets stuck.
void RegisterGameSteps();

}  // namespace qv
