#pragma once

namespace qv {

// Makes all classes of the game and of the platform known to content. The program begins with it. Each room
// of the game that describes classes has a function of its own for them, RegisterTiles for example, and is
// named in the list here.
void RegisterGame();

}  // namespace qv
