#pragma once

namespace qv {

// Registers all classes of the game and the platform, so that content files can use them. Must be called at
// the start of the program. Each folder with such classes has its own function, for example RegisterTiles,
// which is called here.
void RegisterGame();

}  // namespace qv
