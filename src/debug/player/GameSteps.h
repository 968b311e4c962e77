#pragma once

namespace qv {

// Registers the steps of scripted players that are specific to this game, such as swapping tiles and playing
// a level, and the information that is reported if a player gets stuck.
void RegisterGameSteps();

}  // namespace qv
