#pragma once

#include <string>

// The cheats that change the player's save and files.

namespace qv {

// Marks all levels before this one, counted from 1, as won. Adds their rewards and subtracts the cost of
// their gates. If chapter is empty, the chapter of the current map is used.
void AddLevelsToProgression(int levelNumber, std::string chapter = "");

// Unlocks a chapter as if the previous one had been completed.
void UnlockChapter(const std::string& chapter);

// Gives the player three boosters of this type, even if the type is still locked. The caller has to save the
// game.
void GrantPowerUp(const std::string& name);

// Deletes the save, the downloaded configuration and bundles, and all preferences. The game has to be closed
// afterwards.
void WipeDevice();

}  // namespace qv
