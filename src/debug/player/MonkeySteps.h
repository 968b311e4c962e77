#pragma once

namespace qv {

// Registers the steps "romp", which lets a monkey play, and "homeward", which then returns to the hub from
// anywhere in the game.
void RegisterMonkeySteps();

}  // namespace qv
