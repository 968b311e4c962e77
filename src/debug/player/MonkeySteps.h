#pragma once

namespace qv {

// Registers the steps "romp", which lets a Monkey play at random, and "homeward", which then returns to the
// hub from anywhere in the game.
void RegisterMonkeySteps();

}  // namespace qv
