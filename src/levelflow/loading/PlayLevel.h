#pragma once

#include <string>

namespace qv {

// Goes to the level of this number, from 1, on this planet. Behind a planet's last level comes the next
// planet's first, and behind the very last the first of all.
void PlayLevel(std::string chapter, int number);

}  // namespace qv
