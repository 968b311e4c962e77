#pragma once

namespace qv {

// Makes the game's catalogues and tables known to content, and the goals and characters to levels.
void RegisterData();

}  // namespace qv
