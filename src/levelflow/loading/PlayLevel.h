#pragma once

#include <string>

namespace qv {

// Selects the level that the game's scene will load. Level numbers start at 1.
void ChooseLevel(const std::string& chapter, int number);

// Starts a level directly, skipping the map and the loading screen.
void PlayLevel(const std::string& chapter, int number);

}  // namespace qv
