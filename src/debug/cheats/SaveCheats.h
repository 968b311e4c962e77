#pragma once

#include <string>

// The cheats that change the player's save and files.

namespace qv {

// Marks all levels before this one as won. Level numbers start at 1. Adds the rewards of these levels and
// subtracts the cost of their gates. If chapter is empty, the planet of the current map is used.
void AddLevelsToProgression(int levelNumber, std::string chapter = "");

// Unlocks a planet. Marks all levels of the previous planet as won, except for the last one.
void UnlockChapter(const std::string& chapter);

// Gives the player three boosters of this type, even if the type is still locked. The caller has to save the
// game.
void GrantPowerUp(const std::string& name);

// Deletes the save, the downloaded configuration and bundles, and all preferences. The game has to be closed
// afterwards.
void WipeDevice();

}  // namespace qv
