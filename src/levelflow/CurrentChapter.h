#pragma once

#include <string>

#include "data/config/Progression.h"

namespace qv {

// Returns the player's current planet. If no save is loaded, returns the planet of the chosen level.
std::string CurrentChapter();

// Returns the robot of the current planet.
BrivoEnum RobotOfCurrentChapter();

// Returns whether the chosen level is the prologue, the first level of the game.
bool IsOpeningLevel();

// Returns the chosen level's number as displayed to the player.
int ShownLevelNumber();

}  // namespace qv
