#pragma once

#include <string>

// What the cheat panel does to the player's save and files.

namespace qv {

// Marks the levels before this one, counted from 1, as won, and pays what they bring less what their gates
// cost. An empty chapter is that of the map.
void AddLevelsToProgression(int levelNumber, std::string chapter = "");

// Opens a chapter as if the one before it had been played.
void UnlockChapter(const std::string& chapter);

// Three more of a booster, also of one that is still locked. The caller saves.
void GrantPowerUp(const std::string& name);

// Removes the save, the downloaded configuration and bundles, and all preferences. The game cannot go on.
void WipeDevice();

}  // namespace qv
