#pragma once

namespace qv {

// Registers the steps "travel" and "remains". With "travel", a scripted player finds its own way to a level
// or a window, from any point where the game was interrupted. With "remains", the game copies the player's
// folder whenever the save or the preferences change.
void RegisterRoadSteps();

}  // namespace qv
