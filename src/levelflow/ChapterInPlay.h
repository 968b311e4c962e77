#pragma once

#include <string>

#include "data/config/Progression.h"

namespace qv {

// The planet that the player is on; without a save, that of the chosen level.
std::string ChapterInPlay();

// The robot that belongs to it.
BrivoEnum RobotOfChapterInPlay();

// The chosen level is the one before all others, with which the game begins.
bool IsOpeningLevel();

// The number by which the player knows the chosen level.
int ShownLevelNumber();

}  // namespace qv
