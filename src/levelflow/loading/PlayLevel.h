#pragma once

#include <string>

namespace qv {

// Makes the level of this number, from 1, on this planet the one that the game's scene will play.
void ChooseLevel(const std::string& chapter, int number);

// Goes straight there: without the map and the loading screen.
void PlayLevel(const std::string& chapter, int number);

}  // namespace qv
