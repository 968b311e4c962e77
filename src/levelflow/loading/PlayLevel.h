#pragma once

#include <string>

namespace qv {

// Goes straight to the level of this number, from 1, on this planet: without the map and the loading screen.
void PlayLevel(const std::string& chapter, int number);

}  // namespace qv
